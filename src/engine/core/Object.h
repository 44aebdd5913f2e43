#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/CastTo.h"

// A node of the scene's tree: a name, a place, components and children.
class Object : public Tracked {
public:
    // Below the current scene when no parent is given.
    static Object* Create(std::string name, Object* parent = nullptr);
    // A copy with all children and components; references inside it lead to the copy's own parts. Takes templates too.
    static Object* Instantiate(const Object& original, Object* parent = nullptr);
    static Object* Instantiate(const Object& original, Vec2 position, Object* parent = nullptr);
    // Marks it: searches and hooks skip it from now on; at the end of the frame it goes.
    static void Destroy(Object* object);
    static void Destroy(Object* object, float afterSeconds);
    static void DestroyComponent(Component* component);
    // It survives scene loads.
    static void KeepAcrossScenes(Object* object);

    // Searches see active objects only. A path has "/" between names.
    static Object* Find(std::string_view nameOrPath);
    template <class T>
    static T* FindOfType() {
        T* found = nullptr;
        EachActive([&](Object& o) { return (found = o.GetComponent<T>()) != nullptr; });
        return found;
    }
    template <class T>
    static std::vector<T*> FindAllOfType() {
        std::vector<T*> found;
        EachActive([&](Object& o) {
            for (auto& c : o.m_Components)
                if (auto* t = As<T>(*c)) found.push_back(t);
            return false;
        });
        return found;
    }

    const std::string& Name() const { return m_Name; }
    void SetName(std::string name) { m_Name = std::move(name); }

    template <class T>
    T* AddComponent() {
        return static_cast<T*>(AddComponent(std::make_unique<T>()));
    }
    Component* AddComponent(std::unique_ptr<Component> component); // runs OnCreate and OnEnable before it returns
    Component* AddComponent(const reflect::Record& type);
    template <class T>
    T* GetComponent() const {
        for (auto& c : m_Components)
            if (auto* t = As<T>(*c)) return t;
        return nullptr;
    }
    template <class T>
    T* GetOrAddComponent() {
        T* t = GetComponent<T>();
        return t ? t : AddComponent<T>();
    }
    template <class T>
    std::vector<T*> GetComponents() const {
        std::vector<T*> found;
        for (auto& c : m_Components)
            if (auto* t = As<T>(*c)) found.push_back(t);
        return found;
    }
    template <class T>
    T* GetComponentInChildren(bool withInactive = false) const {
        if (T* t = GetComponent<T>()) return t;
        for (std::size_t i = 0; i < m_Children.size(); i++) {
            const Object& child = *m_Children[i];
            if (child.m_IsDying || (!withInactive && !child.m_IsActive)) continue;
            if (T* t = child.GetComponentInChildren<T>(withInactive)) return t;
        }
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetComponentsInChildren(bool withInactive = false) const {
        std::vector<T*> found = GetComponents<T>();
        for (std::size_t i = 0; i < m_Children.size(); i++) {
            const Object& child = *m_Children[i];
            if (child.m_IsDying || (!withInactive && !child.m_IsActive)) continue;
            for (T* t : child.GetComponentsInChildren<T>(withInactive)) found.push_back(t);
        }
        return found;
    }
    template <class T>
    T* GetComponentInParent() const {
        for (const Object* o = this; o; o = o->m_Parent)
            if (T* t = o->GetComponent<T>()) return t;
        return nullptr;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return m_Components; }

    Object* Parent() const { return m_Parent; }
    void SetParent(Object* parent, bool keepWorldPlace = true); // null: top level of the current scene
    int ChildCount() const;                                     // without those that are being destroyed
    Object* Child(int index) const;
    Object* FindChild(std::string_view nameOrPath) const; // direct or by path; inactive ones too
    Object* FindBelow(std::string_view name) const;       // anywhere below; inactive ones too
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsLastSibling() { SetSiblingIndex(1 << 30); }
    template <class F>
    void EachChild(F&& f) const { // f may add children, or take them away
        for (std::size_t i = 0; i < m_Children.size();) {
            Object* child = m_Children[i].get();
            if (!child->m_IsDying) f(*child);
            i = IndexAfter(child, i);
        }
    }

    bool IsActive() const { return m_IsActive; }
    bool IsActiveInTree() const { return m_IsActiveInTree; }
    void SetActive(bool on);
    bool IsDying() const { return m_IsDying; }
    bool IsTemplate() const { return m_IsTemplate; }
    bool IsBelow(const Object& other) const;

    Vec2 LocalPosition() const { return m_Position; }
    float LocalRotation() const { return m_Rotation; }
    Vec2 LocalScale() const { return m_Scale; }
    void SetLocalPosition(Vec2 p);
    void SetLocalRotation(float degrees);
    void SetLocalScale(Vec2 s);
    void SetLocalScale(float s) { SetLocalScale({s, s}); }
    Vec2 Position() const;
    float Rotation() const;
    Vec2 Scale() const;
    void SetPosition(Vec2 world);
    void SetRotation(float worldDegrees);
    const Affine& ToWorld() const;
    Vec2 ToWorld(Vec2 local) const { return ToWorld().Point(local); }
    Vec2 ToLocal(Vec2 world) const { return ToWorld().Inverse().Point(world); }
    // What a fixed step has moved is drawn between its last two places, up to a step behind. Only drawing asks for it.
    Vec2 DrawnLag() const; // from its place to where it is drawn, in the world
    Affine ToDrawn() const;
    Vec2 DrawnPosition() const { return Position() + DrawnLag(); }
    // For what is put to another object's place every frame: it lags as that one does, along these axes. Null ends it.
    void DrawWith(Object* leader, Vec2 axes = {1, 1});
    // They grow when any object moves, and when an active one gets another parent: until then, what was derived from
    // places or parents stays right.
    static std::uint64_t Moves() { return s_Moves; }
    static std::uint64_t ParentChanges() { return s_ParentChanges; }

    const std::string& Tag() const { return m_Tag; }
    void SetTag(std::string tag) { m_Tag = std::move(tag); }
    int Layer() const { return m_Layer; } // of physics; its names stand in assets/layers.txt
    void SetLayer(int layer, bool withChildren = false);

private:
    friend class World;
    friend class Component;
    friend class Instantiator;

    explicit Object(std::string name) : m_Name(std::move(name)) {}
    template <class T>
    static T* As(Component& c) {
        return c.m_IsDying ? nullptr : CastTo<T>(c);
    }
    static void EachActive(const std::function<bool(Object&)>& stopAt);
    void RefreshActive(bool parentIsActive);
    void MarkMoved();
    void NoteShift(Vec2 by);
    void DropShift();
    std::size_t IndexAfter(const Object* child, std::size_t itWasAt) const {
        const bool isStillThere = itWasAt < m_Children.size() && m_Children[itWasAt].get() == child;
        return isStillThere ? itWasAt + 1 : FindIndexAfter(child, itWasAt);
    }
    std::size_t FindIndexAfter(const Object* child, std::size_t itWasAt) const;
    Object* Adopt(std::unique_ptr<Object> child);

    std::string m_Name, m_Tag;
    Object* m_Parent = nullptr;
    std::vector<std::unique_ptr<Object>> m_Children;
    std::vector<std::unique_ptr<Component>> m_Components;
    Vec2 m_Position, m_Scale{1, 1};
    float m_Rotation = 0;
    int m_Layer = 0;
    Vec2 m_Shift; // of its local position, within that fixed step
    std::uint64_t m_ShiftStep = 0;
    bool m_WasPut = false; // in that step: it came from nowhere
    Ref<Object> m_Leader;
    Vec2 m_LedAxes;
    bool m_IsActive = true, m_IsActiveInTree = false, m_IsDying = false, m_IsTemplate = false;
    mutable bool m_IsPlaceStale = true;
    mutable Affine m_ToWorld;
    static std::uint64_t s_Moves, s_ParentChanges;
};

template <class T>
T* Component::GetComponent() const {
    return m_Object->GetComponent<T>();
}
template <class T>
T* Component::GetComponentInChildren() const {
    return m_Object->GetComponentInChildren<T>();
}
template <class T>
T* Component::GetComponentInParent() const {
    return m_Object->GetComponentInParent<T>();
}
