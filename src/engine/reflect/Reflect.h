/*
 * Builds tables at compile time that describe C++ types, so that other code can read, set, compare
 * and copy values without knowing them. TypeOf gives each supported type a constant Type, which
 * points on to its item types, its Box or its record. The REFLECT macros list a type's members as
 * Fields and Methods, and a static Register copies the finished Record into recordOf at startup.
 * Until then a record can be pointed to, but it is empty. Methods called by name go through a
 * Thunk, which turns an Argument into the real parameter.
 */
#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <type_traits>
#include <typeinfo>

#include "engine/values/Color.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "engine/values/Vec2.h"

// One line a type, in a .cpp, lists its members; ordinary functions over that table then do columns, JSON,
// templates, copies and comparison:
//
//     REFLECT(ShopItemData, itemId, price, rewards)                  a plain record, every member in order
//     REFLECT_DERIVED(OpenChestResponse, BaseResponse, chest, loot)  a record that extends another one
//     REFLECT_COMPONENT(Z_Ticky, Z_Runner, FIELDS(m_DamRadius), METHODS(DoBoom))
template <class T>
class Ref;
class Component;
class Tracked;

namespace reflect {

enum class Kind : std::uint8_t {
    Bool,
    Int,
    UInt,
    Float,
    Double,
    Text,
    Time,
    Vec2,
    Color,
    Nullable, // std::optional or std::shared_ptr
    List,
    Map,
    Record,
    Ref // to an object, a component or a template
};

// No real count gets this high, so a single number can tell null from empty.
constexpr std::size_t kNull = std::size_t(-1);

// What can be done with a container or nullable value without knowing its type.
struct Box {
    std::size_t (*count)(const void*); // kNull when null
    // The index must be below the count. For a map this is the whole item, key and value together.
    void* (*at)(const void*, std::size_t);
    // Adds an item and returns where it is, for the caller to fill in.
    void* (*add)(void*);
    // A nullable has no empty state and becomes null either way.
    void (*clear)(void*, bool toNull);
};

// How a reference is read and set without knowing what it leads to.
struct RefBox {
    Tracked* (*get)(const void*);
    void (*set)(void*, Tracked*);
};

struct Record;

// Which members are set depends on the kind, so look at kind before following a pointer. Code that
// walks containers can ask for box instead: it is set for Nullable, List and Map only.
struct Type {
    Kind kind;
    // Stays 0 for texts, times, containers and records, which are compared in other ways. Where it
    // is set, GetWhole and SetWhole choose the integer type by it and Equal compares that many
    // bytes.
    std::uint8_t size = 0;
    const Type* item = nullptr; // of a nullable, a list or a map's values
    const Type* key = nullptr;
    std::uint32_t valueOffset = 0; // of a map item's value
    const Box* box = nullptr;
    const Record* record = nullptr; // of a Record or a Ref
    bool isEnum = false;
    void (*assign)(void* to, const void* from) = nullptr; // as operator=: lists stay shared
    const RefBox* ref = nullptr;
};

// Both pointers must lead to a real T, as nothing checks them. The lambda captures nothing, so it
// fits into the plain function pointer of a Type.
template <class T>
constexpr auto kAssign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };

// The offset counts from the start of the class that lists the field. EachField hands base fields
// the same object pointer as derived ones, so a reflected base has to sit at the very start of the
// derived class.
struct Field {
    const char* name = nullptr;
    std::uint32_t offset = 0;
    const Type* type = nullptr;

    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

// The argument of a method that is called by name.
struct Argument {
    // Only one member is read, chosen by As from the parameter's type: number for whole numbers,
    // flags and enumerations, real for floating point, text for a Text, object for pointers and
    // the rest.
    std::int64_t number = 0;
    double real = 0;
    const char* text = nullptr;
    void* object = nullptr;
};

struct Method {
    const char* name = nullptr;
    // The object must be passed as a pointer to the very class whose record lists the method,
    // since the Thunk casts it straight back from void*.
    void (*call)(void* object, const Argument&) = nullptr;
    bool takesArgument = false;
    // Null for methods that don't fit, so test it before use and fall back on call.
    void (Component::*plain)() = nullptr; // of a component's method without argument and result
};

// Describes a class by its own members only; what it inherits is found by following base. Lookups
// start at the derived class, so its member wins over one of the same name in a base.
struct Record {
    const char* name = nullptr; // null while the type's REFLECT line is missing
    std::size_t size = 0;
    const Field* fields = nullptr;
    std::size_t fieldCount = 0;
    const Method* methods = nullptr;
    std::size_t methodCount = 0;
    const Record* base = nullptr;
    Component* (*makeComponent)() = nullptr;
    const std::type_info* component = nullptr; // its own class: one without a COMPONENT line answers its base's record
    bool hasHook[3] = {};                      // whether it does something in OnFixedUpdate, OnUpdate, OnLateUpdate
    bool answersPress = false, answersClick = false, answersDrag = false; // whether it has a finger's hooks
    // The next record in the list that starts at Register::First, in reverse order of
    // registration.
    const Record* next = nullptr;

    bool IsA(const Record& other) const;
    const Field* FindField(std::string_view fieldName) const;    // in the bases too
    const Method* FindMethod(std::string_view methodName) const; // the most derived one
    // Base fields first, as they were declared.
    template <class F>
    void EachField(F&& f) const {
        // Goes up to the root first. With A as base of B, the fields of A come before those of B.
        if (base) base->EachField(f);
        for (std::size_t i = 0; i < fieldCount; i++) f(fields[i]);
    }
};

// Has its address and its empty state before any code runs. That lets the constant tables below
// point to the record of a type whose Register hasn't run yet, whatever the order of the files.
template <class T>
inline constinit Record recordOf{};

// Made as a static object by the macros. The slot has to be a recordOf, or something else that
// lives as long as the program, because the list and the name table keep its address.
class Register {
public:
    Register(Record& slot, const Record& filled);
    static const Record* First();
    static const Record* Find(std::string_view name);
};

// Serves lists and maps alike, as both offer IsNull, size, begin, Add and Empty.
template <class C>
inline constexpr Box kListBox{
    [](const void* p) { return static_cast<const C*>(p)->IsNull() ? kNull : static_cast<const C*>(p)->size(); },
    [](const void* p, std::size_t i) -> void* { return static_cast<const C*>(p)->begin() + i; },
    [](void* p) -> void* { return &static_cast<C*>(p)->Add(); },
    [](void* p, bool toNull) { *static_cast<C*>(p) = toNull ? C() : C::Empty(); }};

// The count is 1 or kNull, never 0, so the walks in Equal and CopyDeep see a list of one item or
// null.
template <class C>
inline constexpr Box kNullableBox{[](const void* p) { return *static_cast<const C*>(p) ? std::size_t(1) : kNull; },
                                  [](const void* p, std::size_t) -> void* {
                                      return const_cast<void*>(static_cast<const void*>(&**static_cast<const C*>(p)));
                                  },
                                  [](void* p) -> void* {
                                      C& value = *static_cast<C*>(p);
                                      // Tells the two nullables apart: std::shared_ptr names an
                                      // element_type and std::optional doesn't. The pointer gets a
                                      // new object, so others that shared the old one keep theirs.
                                      if constexpr (!requires { typename C::element_type; })
                                          value.emplace();
                                      else
                                          value = std::make_shared<typename C::element_type>();
                                      return &*value;
                                  },
                                  [](void* p, bool) { static_cast<C*>(p)->reset(); }};

template <class R>
inline constexpr RefBox kRefBox{[](const void* p) { return static_cast<const R*>(p)->GetTracked(); },
                                [](void* p, Tracked* o) { static_cast<R*>(p)->SetTracked(o); }};

// The general case, for flags, enumerations, whole numbers and reflected records; the
// specialisations below take the rest. An unsupported type also lands here and is taken for a
// record, one whose name stays null.
template <class T>
struct TypeOf {
    static constexpr Type Make() {
        Type t{.kind = Kind::Record, .size = 0, .assign = kAssign<T>};
        // Has to come before the test for whole numbers, because bool counts as integral too.
        if constexpr (std::is_same_v<T, bool>)
            t.kind = Kind::Bool;
        else if constexpr (std::is_enum_v<T>) {
            // An enumeration is stored as its underlying type: one based on std::uint8_t becomes a
            // UInt of size 1.
            t.kind = std::is_signed_v<std::underlying_type_t<T>> ? Kind::Int : Kind::UInt;
            t.isEnum = true;
        } else if constexpr (std::is_integral_v<T>)
            t.kind = std::is_signed_v<T> ? Kind::Int : Kind::UInt;
        else
            t.record = &recordOf<T>;
        // A record's size stays 0 here; Record::size has it.
        if (t.kind != Kind::Record) t.size = sizeof(T);
        return t;
    }
    static constexpr Type value = Make();
};
template <>
struct TypeOf<float> {
    static constexpr Type value{.kind = Kind::Float, .size = 4, .assign = kAssign<float>};
};
template <>
struct TypeOf<double> {
    static constexpr Type value{.kind = Kind::Double, .size = 8, .assign = kAssign<double>};
};
template <>
struct TypeOf<Text> {
    static constexpr Type value{.kind = Kind::Text, .assign = kAssign<Text>};
};
template <>
struct TypeOf<DateTime> {
    static constexpr Type value{.kind = Kind::Time, .assign = kAssign<DateTime>};
};
template <>
struct TypeOf<Vec2> {
    // Equal compares these 8 bytes as they are, so the size must cover the whole value. The same
    // goes for Color and Ref.
    static constexpr Type value{.kind = Kind::Vec2, .size = 8, .assign = kAssign<Vec2>};
};
template <>
struct TypeOf<Color> {
    static constexpr Type value{.kind = Kind::Color, .size = 16, .assign = kAssign<Color>};
};
template <class T>
struct TypeOf<Ref<T>> {
    static constexpr Type value{
        .kind = Kind::Ref, .size = 8, .record = &recordOf<T>, .assign = kAssign<Ref<T>>, .ref = &kRefBox<Ref<T>>};
};
// Shared by std::optional and std::shared_ptr. The value offset stays 0, as the item is the value
// itself.
template <class N, class T>
constexpr Type kNullableType{
    .kind = Kind::Nullable, .item = &TypeOf<T>::value, .box = &kNullableBox<N>, .assign = kAssign<N>};
template <class T>
struct TypeOf<std::optional<T>> {
    static constexpr Type value = kNullableType<std::optional<T>, T>;
};
template <class T>
struct TypeOf<std::shared_ptr<T>> {
    static constexpr Type value = kNullableType<std::shared_ptr<T>, T>;
};
template <class T>
struct TypeOf<List<T>> {
    static constexpr Type value{
        .kind = Kind::List, .item = &TypeOf<T>::value, .box = &kListBox<List<T>>, .assign = kAssign<List<T>>};
};
template <class K, class V>
struct TypeOf<Map<K, V>> {
    using Item = MapItem<K, V>;
    // Items are walked as whole MapItems. Equal and CopyDeep take the key from the start of an
    // item and the value from valueOffset, so the key has to be the first member of MapItem.
    static constexpr Type value{.kind = Kind::Map,
                                .item = &TypeOf<V>::value,
                                .key = &TypeOf<K>::value,
                                .valueOffset = offsetof(Item, value),
                                .box = &kListBox<Map<K, V>>,
                                .assign = kAssign<Map<K, V>>};
};

// Offsets must rise strictly: 0, 4, 8 passes, while 0, 8, 4 or a member named twice fails. None or
// one is in order by itself.
constexpr bool InDeclarationOrder(const Field* fields, std::size_t count) {
    for (std::size_t i = 1; i < count; i++)
        if (fields[i].offset <= fields[i - 1].offset) return false;
    return true;
}

// A is the parameter type as declared, references included. A const Text& is still built from
// text, but a const int& isn't integral to the traits and is read through object, which then must
// point to a live int.
template <class A>
std::remove_cvref_t<A> As(const Argument& v) {
    if constexpr (std::is_pointer_v<A>)
        return static_cast<A>(v.object);
    else if constexpr (std::is_floating_point_v<A>)
        return static_cast<A>(v.real);
    else if constexpr (std::is_integral_v<A> || std::is_enum_v<A>)
        return static_cast<A>(v.number);
    else if constexpr (std::is_same_v<std::remove_cvref_t<A>, Text>)
        return Text(v.text);
    else
        return *static_cast<const std::remove_cvref_t<A>*>(v.object);
}

// Calls through the member pointer, so the most derived override answers.
template <class T, auto M>
struct Thunk;
// Takes the member pointer apart into class, result and parameters. Const methods have another
// type and don't match, so listing one doesn't compile.
template <class T, class C, class R, class... A, R (C::*M)(A...)>
struct Thunk<T, M> {
    static_assert(sizeof...(A) <= 1, "a method called by name takes at most one argument");
    static constexpr bool kTakesArgument = sizeof...(A) == 1;
    // The cast to a Component member pointer is allowed because T derives from Component, but
    // calling through it is valid only on an object that really is a T.
    static constexpr void (Component::*Plain())() {
        if constexpr (std::is_base_of_v<Component, T> && std::is_void_v<R> && !kTakesArgument)
            return static_cast<void (Component::*)()>(M);
        else
            return nullptr;
    }
    // A holds no type or one, so the expansion passes nothing or a single converted argument. A
    // result is dropped.
    static void Call(void* object, [[maybe_unused]] const Argument& v) { (static_cast<T*>(object)->*M)(As<A>(v)...); }
};

// An abstract component still gets a record, but its maker returns null, so check before use.
// Otherwise the caller gets a new object to take care of.
template <class T>
Component* MakeComponentOf() {
    if constexpr (std::is_abstract_v<T>)
        return nullptr;
    else
        return new T;
}

// Whole numbers, flags and enumerations of any size. Setting one that doesn't fit changes nothing and says so.
std::int64_t GetWhole(const Type&, const void* value);
bool SetWhole(const Type&, void* value, std::int64_t whole);

// Whole values, by their tables.
void CopyDeep(const Type&, void* to, const void* from); // lists, maps and nested records get items of their own
bool Equal(const Type&, const void* a, const void* b);
// For values whose type is known: it looks up the table and compares by it, so T needs no
// operator== of its own.
template <class T>
bool Equal(const T& a, const T& b) {
    return Equal(TypeOf<T>::value, &a, &b);
}

} // namespace reflect

// ---- the macros behind the lines above
#define RF_PARENS ()
// Each layer scans its text four times over, which gives 4 * 4 * 4 = 64 innermost passes, and each
// pass can unfold one more list item. A list that outgrows the passes stops unfolding and doesn't
// compile; another layer would make room.
#define RF_EXPAND(...) RF_EXPAND3(RF_EXPAND3(RF_EXPAND3(RF_EXPAND3(__VA_ARGS__))))
#define RF_EXPAND3(...) RF_EXPAND2(RF_EXPAND2(RF_EXPAND2(RF_EXPAND2(__VA_ARGS__))))
#define RF_EXPAND2(...) RF_EXPAND1(RF_EXPAND1(RF_EXPAND1(RF_EXPAND1(__VA_ARGS__))))
#define RF_EXPAND1(...) __VA_ARGS__
// An empty list gives nothing at all, so FIELDS() and METHODS() work.
#define RF_EACH(macro, ...) __VA_OPT__(RF_EXPAND(RF_ONE(macro, __VA_ARGS__)))
// A macro can't expand itself, so the repeat is put off: RF_AGAIN stands apart from its
// parentheses and becomes RF_ONE only in the next scan. RF_EACH(RF_FIELD, a, b) first gives
// RF_FIELD(a) and a waiting rest, then RF_FIELD(b).
#define RF_ONE(macro, first, ...) macro(first) __VA_OPT__(RF_AGAIN RF_PARENS(macro, __VA_ARGS__))
#define RF_AGAIN() RF_ONE

// Needs an alias Self for the class around it. The comma at the end belongs to the array that the
// entries go into.
#define RF_FIELD(n) {#n, offsetof(Self, n), &::reflect::TypeOf<decltype(Self::n)>::value},
// The name must stand for one method: with overloads, &Self::n would be ambiguous.
#define RF_METHOD(n)                                                                                \
    {#n, &::reflect::Thunk<Self, &Self::n>::Call, ::reflect::Thunk<Self, &Self::n>::kTakesArgument, \
     ::reflect::Thunk<Self, &Self::n>::Plain()},

// With the order checked, walking the fields follows the class as it is written.
#define RF_FIELDS_IN_ORDER(...)                                                    \
    static constexpr ::reflect::Field fields[] = {RF_EACH(RF_FIELD, __VA_ARGS__)}; \
    static_assert(::reflect::InDeclarationOrder(fields, std::size(fields)), "members are not in declaration order")

// Two steps, so that __COUNTER__ becomes its number before ## joins it; in one step the name would
// contain the word itself and the second use in a file would clash.
#define RF_NAME2(a, b) a##b
#define RF_NAME(a, b) RF_NAME2(a, b)

// The structured binding compiles only when it names as many members as T has, so a new member
// that isn't added to the list stops the build. The order check then catches names that were
// swapped.
#define REFLECT(T, ...)                                                                                             \
    static const ::reflect::Register RF_NAME(reflected, __COUNTER__)(::reflect::recordOf<T>, [] {                   \
        using Self = T;                                                                                             \
        [[maybe_unused]] auto everyMemberIsListed = [](Self& r) { [[maybe_unused]] auto& [__VA_ARGS__] = r; };      \
        RF_FIELDS_IN_ORDER(__VA_ARGS__);                                                                            \
        return ::reflect::Record{.name = #T, .size = sizeof(T), .fields = fields, .fieldCount = std::size(fields)}; \
    }());

// The binding check can't be used here, as the members are spread over two classes, so keeping
// this list complete is up to whoever adds a member. The {} at the end keeps the array from being
// empty when nothing is listed, and the count leaves it out.
#define REFLECT_DERIVED(T, Base, ...)                                                             \
    static const ::reflect::Register RF_NAME(reflected, __COUNTER__)(::reflect::recordOf<T>, [] { \
        using Self = T;                                                                           \
        static_assert(std::is_base_of_v<Base, T>);                                                \
        static constexpr ::reflect::Field fields[] = {RF_EACH(RF_FIELD, __VA_ARGS__){}};          \
        return ::reflect::Record{.name = #T,                                                      \
                                 .size = sizeof(T),                                               \
                                 .fields = fields,                                                \
                                 .fieldCount = std::size(fields) - 1,                             \
                                 .base = &::reflect::recordOf<Base>};                             \
    }());

// In the class; it also makes a component's own members private by default, as `class` does.
#define COMPONENT(T)                                                                       \
public:                                                                                    \
    const ::reflect::Record& GetRecord() const override { return ::reflect::recordOf<T>; } \
    static ::reflect::Record Describe();                                                   \
                                                                                           \
private:

// Ends with an empty entry that isn't counted: FIELDS() makes an array of one and a fieldCount of
// 0. The name fields is what REFLECT_COMPONENT reads, so it can't change alone.
#define FIELDS(...) static constexpr ::reflect::Field fields[] = {RF_EACH(RF_FIELD, __VA_ARGS__){}};
// Ends with an uncounted entry in the same way.
#define METHODS(...) static constexpr ::reflect::Method methods[] = {RF_EACH(RF_METHOD, __VA_ARGS__){}};
// A private override of a base can't be named here, but it is there.
#define RF_HAS_HOOK(hook, ...)                                                                               \
    []<class S>(const S*) {                                                                                  \
        return !requires { requires std::is_same_v<decltype(&S::hook), void (Component::*)(__VA_ARGS__)>; }; \
    }(static_cast<const Self*>(nullptr))
// True once the class or a base below Component declares the hook: the member pointer then no
// longer belongs to Component. A private one can't be named from the lambda, the test fails, and
// that counts as having it.
#define RF_ANSWERS(hook) RF_HAS_HOOK(hook, const PointerEvent&)
// Needs COMPONENT(T) in the class, which declares Describe. As a static member, Describe can reach
// private fields and methods when it builds the tables. F and M are the FIELDS and METHODS parts
// and unfold to the two arrays that the record points to; both are static, so they outlive the
// call.
#define REFLECT_COMPONENT(T, Base, F, M)                                                                       \
    ::reflect::Record T::Describe() {                                                                          \
        static_assert(std::is_base_of_v<Base, T>);                                                             \
        using Self [[maybe_unused]] = T;                                                                       \
        F M return {.name = #T,                                                                                \
                    .size = sizeof(T),                                                                         \
                    .fields = fields,                                                                          \
                    .fieldCount = std::size(fields) - 1,                                                       \
                    .methods = methods,                                                                        \
                    .methodCount = std::size(methods) - 1,                                                     \
                    .base = &::reflect::recordOf<Base>,                                                        \
                    .makeComponent = &::reflect::MakeComponentOf<T>,                                           \
                    .component = &typeid(T),                                                                   \
                    .hasHook = {RF_HAS_HOOK(OnFixedUpdate), RF_HAS_HOOK(OnUpdate), RF_HAS_HOOK(OnLateUpdate)}, \
                    .answersPress = RF_ANSWERS(OnPointerDown) || RF_ANSWERS(OnPointerUp),                      \
                    .answersClick = RF_ANSWERS(OnPointerClick),                                                \
                    .answersDrag = RF_ANSWERS(OnBeginDrag) || RF_ANSWERS(OnDrag) || RF_ANSWERS(OnEndDrag)};    \
    }                                                                                                          \
    static const ::reflect::Register RF_NAME(reflected, __COUNTER__)(::reflect::recordOf<T>, T::Describe());
