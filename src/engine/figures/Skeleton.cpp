/*
 * Ties a game object to a figure's animator: it finds the figure by name, skin and items, passes
 * animation calls on, and converts bones between the figure's units and the world. The figure is
 * loaded lazily by Animator(), so methods that use m_Animator directly work with what was loaded
 * last. Each frame time advances first; afterwards children are switched on or off and the
 * animator's notes go to the callbacks. Those callbacks may replace animations, drop listeners or
 * disable the skeleton, hence the repeated checks and the copied lists.
 */
#include "engine/figures/Skeleton.h"

#include "engine/figures/Animator.h"
#include "engine/figures/FigureLibrary.h"
#include "engine/figures/Skeletons.h"
#include "engine/physics/Collider.h"
#include "engine/ui/layout/UIRect.h"

REFLECT_COMPONENT(Skeleton, Renderer,
                  FIELDS(m_Figure, m_InitialAnimation, m_TimeScale, m_IsAfterimageOn, m_IgnoresTimeScale, m_EdgeColor),
                  METHODS())

using figures::Note;

constexpr float kHeroHeight = 112; // in a figure's units; on a canvas smaller figures stay smaller than a hero

static Skeletons& All() { return World::Get().Module<Skeletons>(); }
void Skeleton::SetAllOnGameTime(bool on) { All().areAllOnGameTime = on; }

void Skeleton::OnEnable() { All().Add(this); }
void Skeleton::OnStart() {
    // An animation already on track 0 wins over the initial one.
    if (!m_InitialAnimation.empty() && !Current(0)) SetAnimation(0, m_InitialAnimation, true);
}
void Skeleton::OnDisable() {
    All().Remove(this);
    // Children that an animation switched on would otherwise stay on with nobody to end their
    // span.
    for (const std::string& name : std::exchange(m_ShownChildren, {}))
        if (Object* child = GetObject()->FindBelow(name)) child->SetActive(false);
}

// ---- the figure

static void WarnOnce(const std::string& text) {
    static std::set<std::string> said;
    if (said.insert(text).second) Log::Warning(text);
}

// A name's dressed form comes before its plain one, and both before the next name. For "a b" with
// skin "red" the order is a/red, a, b/red, b.
const figures::Figure* Skeleton::FindFigure() const {
    auto& library = figures::FigureLibrary::Get();
    std::istringstream names(m_Figure);
    for (std::string name; names >> name;) {
        if (!m_Skin.empty())
            if (const auto* dressed = library.FindFigure(name + "/" + m_Skin, m_Items)) return dressed;
        if (const auto* figure = library.FindFigure(name, m_Items)) return figure;
    }
    if (!m_Figure.empty()) WarnOnce("There is no figure '" + m_Figure + "'");
    return nullptr;
}

figures::Animator& Skeleton::Animator() const {
    // m_Figure is a public field that can change without SetFigure, so the name is compared as
    // well as the flag.
    if (m_IsLookStale || m_Figure != m_LoadedFigure) {
        // Remembered even if the search fails, so a missing figure isn't searched for again on
        // each call.
        m_LoadedFigure = m_Figure;
        m_IsLookStale = false;
        m_Animator->SetFigure(FindFigure());
    }
    return *m_Animator;
}

// Skin and items belong to the old figure and go with it, as do its tracks. The new figure is
// loaded at the next call of Animator().
void Skeleton::SetFigure(const Text& name) {
    m_Figure = name;
    m_Skin = nullptr;
    m_Items.clear();
    m_IsLookStale = true;
    m_Animator->Clear();
    m_Animator->ResetToSetup();
}
void Skeleton::SetSkin(const Text& name) {
    m_Skin = name == "default" ? Text() : name;
    m_IsLookStale = true;
}
void Skeleton::SetAttachment(const Text& slot, const Text& item) {
    // An empty item is stored like a known one; an unknown one leaves the slot as it was.
    const bool isKnown = item.empty() || figures::FigureLibrary::Get().FindItem(item);
    if (!isKnown) return WarnOnce("There is no item '" + item + "' to wear on '" + slot + "'");
    m_Items[slot] = item;
    m_IsLookStale = true;
}
void Skeleton::SetFacing(float sign) {
    if (sign != 0) m_Facing = sign < 0 ? -1 : 1;
}

// ---- animations

static const figures::Animation* FindClip(const figures::Animator& animator, const Text& name) {
    return animator.GetFigure() ? animator.GetFigure()->FindAnimation(name) : nullptr;
}
bool Skeleton::HasAnimation(const Text& name) const { return FindClip(Animator(), name); }
float Skeleton::AnimationLength(const Text& name) const {
    const figures::Animation* clip = FindClip(Animator(), name);
    return clip ? clip->seconds : 0;
}

TrackEntry& Skeleton::SetAnimation(int track, const Text& name, bool loop) {
    // HasAnimation also loads the figure that the fields name now, before the track is set. A
    // missing name is still passed on, so the caller gets an entry in either case.
    if (!HasAnimation(name)) WarnOnce("Anim not found: " + name + " of " + m_Figure);
    return Animator().Set(track, name, loop);
}
TrackEntry& Skeleton::AddAnimation(int track, const Text& name, bool loop, float delay) {
    if (!HasAnimation(name)) WarnOnce("Anim not found: " + name + " of " + m_Figure);
    return Animator().Queue(track, name, loop, delay);
}
void Skeleton::PlayLoop(const Text& name) {
    const TrackEntry* current = Current(0);
    // The same animation playing just once doesn't count as playing here: it is started again as a
    // loop.
    if (!current || !current->isLooping || current->animation != name) SetAnimation(0, name, true);
}
void Skeleton::SetEmptyAnimation(int track, float mixSeconds) { m_Animator->SetEmpty(track, mixSeconds); }
void Skeleton::AddEmptyAnimation(int track, float mixSeconds, float delay) {
    m_Animator->QueueEmpty(track, mixSeconds, delay);
}
void Skeleton::ClearTrack(int track) { m_Animator->Clear(track); }
void Skeleton::ClearTracks() { m_Animator->Clear(); }
void Skeleton::SetToSetupPose() { m_Animator->ResetToSetup(); }
TrackEntry* Skeleton::Current(int track) { return m_Animator->Current(track); }
Text Skeleton::CurrentAnimation(int track) {
    const TrackEntry* current = Current(track);
    return current ? current->animation : Text();
}
void Skeleton::SetMix(const Text& from, const Text& to, float seconds) { m_Animator->SetMix(from, to, seconds); }
void Skeleton::SetDefaultMix(float seconds) { m_Animator->SetDefaultMix(seconds); }

// ---- time and what it brings

void Skeleton::Update(float seconds) {
    Advance(seconds);
    TellWhatHappened();
}
void Skeleton::Advance(float seconds) {
    // m_TimeScale changes the speed of the animation but not how fast afterimages fade.
    Animator().Advance(seconds * m_TimeScale);
    LeaveAfterimages(seconds);
}

void Skeleton::TellWhatHappened() {
    // Before the notes, so that callbacks find the children already matching the new pose.
    ShowChildren();
    for (const Note& note : m_Animator->TakeNotes()) {
        if (!IsLive()) return; // a callback sent the figure away
        // Checked per note, because the callback of an earlier one may have replaced this entry.
        if (m_Animator->IsValid(note)) Tell(note);
    }
}

// The entry's own callback runs first, then the listeners of that kind in the order they were
// added.
void Skeleton::Tell(const Note& note) {
    const TrackEntry& entry = *note.entry;
    const auto& own = note.kind == Note::Kind::Start ? entry.onStart : entry.onComplete;
    if (note.kind == Note::Kind::Event) {
        if (entry.onEvent) World::Guard(*this, entry.animation, [&] { entry.onEvent(note.event); });
    } else if (own) {
        World::Guard(*this, entry.animation, own);
    }
    const std::vector<Listener> listeners = m_Listeners; // they may come and go meanwhile
    // A copied listener may have lost its owner since, and a callback before it may have ended the
    // entry, so both are tested before each call.
    for (const Listener& listener : listeners)
        if (listener.kind == static_cast<int>(note.kind) && listener.owner && m_Animator->IsValid(note))
            World::Guard(*listener.owner, entry.animation, [&] { listener.f(entry, note.event); });
}

void Skeleton::AddListener(int kind, Component* owner, Listen f) {
    // Listeners whose owner is gone are dropped here, so they don't pile up as new ones come.
    std::erase_if(m_Listeners, [](const Listener& l) { return !l.owner; });
    m_Listeners.push_back({kind, owner, std::move(f)});
}
void Skeleton::OnEvent(Component* owner, std::function<void(const TrackEntry&, const Text&)> f) {
    AddListener(static_cast<int>(Note::Kind::Event), owner, std::move(f));
}
void Skeleton::OnComplete(Component* owner, std::function<void(const TrackEntry&)> f) {
    AddListener(static_cast<int>(Note::Kind::Complete), owner, [f](auto& entry, auto&) { f(entry); });
}
void Skeleton::OnStartAnimation(Component* owner, std::function<void(const TrackEntry&)> f) {
    AddListener(static_cast<int>(Note::Kind::Start), owner, [f](auto& entry, auto&) { f(entry); });
}
void Skeleton::Forget(Component* owner) {
    std::erase_if(m_Listeners, [&](const Listener& l) { return l.owner == owner; });
}

// If a and b were shown and now b and c are, a is switched off, then b and c are placed and
// switched on where needed.
void Skeleton::ShowChildren() {
    const auto& shown = m_Animator->Shown();
    if (shown.empty() && m_ShownChildren.empty()) return;
    for (const std::string& name : std::exchange(m_ShownChildren, {shown.begin(), shown.end()}))
        if (!shown.contains(name))
            if (Object* child = GetObject()->FindBelow(name)) child->SetActive(false);
    // A copy, since switching a child on can run code that disables this skeleton, and OnDisable
    // empties the list.
    for (const std::string& name : std::vector(m_ShownChildren))
        if (Object* child = GetObject()->FindBelow(name)) {
            // Placed at each update, as the bone moves, and before switching on, so that the child
            // doesn't start at its old place.
            PlaceOnHitBox(*child);
            if (!child->IsActive()) child->SetActive(true);
        }
}

void Skeleton::PlaceOnHitBox(Object& child) const {
    const auto& boxes = m_Animator->GetFigure()->hitBoxes;
    const auto box = boxes.find(child.Name());
    // Without a hit box of its name the child stays where it is.
    if (box == boxes.end()) return;
    const Affine boneToWorld = FigureToWorld() * CurrentPose()[box->second.bone].ToFigure();
    child.SetPosition(boneToWorld.Point(box->second.center));
    // The vertical scale is used because the horizontal one changes sign with the facing.
    if (auto* collider = child.GetComponent<BoxCollider>())
        collider->m_Size = box->second.size * std::abs(FigureToWorld().Scale().y);
}

// ---- bones

Affine Skeleton::FigureToWorld() const {
    // Taken from m_Animator without loading, so callers that need the figure of the current fields
    // go through Animator() first.
    const figures::Figure* figure = m_Animator->GetFigure();
    const float scale = figure ? figure->scale : 1;
    float unit = kShapeUnit;
    Vec2 feet;
    if (const UIRect* element = GetComponent<UIRect>()) {
        const Rect area = element->GetRect();
        feet = {area.Center().x, area.y};
        // An element 224 high gives a figure of height 56 and scale 1 a unit of 2, so it fills
        // half the element. One of height 140 gets 1.6 and fills it all.
        unit = area.h / std::max(kHeroHeight, figure ? figure->height * scale : 0);
    }
    // The facing mirrors x around the feet, so turning doesn't move the figure from its place.
    return GetObject()->ToWorld() * Affine{unit * scale * m_Facing, 0, 0, unit * scale, feet.x, feet.y};
}

const figures::Pose& Skeleton::CurrentPose() const {
    // The target is kept in the world and converted again at each call, so the aim holds while the
    // figure moves or turns. This has to come before the pose is read.
    if (m_Target) m_Animator->AimAt(FigureToWorld().Inverse().Point(*m_Target));
    return m_Animator->GetPose();
}

int Skeleton::FindBone(const Text& name) const {
    const figures::Figure* figure = Animator().GetFigure();
    return figure ? figure->FindBone(name) : -1;
}
bool Skeleton::HasBone(const Text& name) const { return FindBone(name) >= 0; }
Vec2 Skeleton::BonePosition(const Text& name) const {
    const int bone = FindBone(name);
    // A missing bone gives the object's position here and an angle of 0 in BoneRotation.
    return bone < 0 ? Position() : FigureToWorld().Point(CurrentPose()[bone].at);
}
float Skeleton::BoneRotation(const Text& name) const {
    const int bone = FindBone(name);
    // The axis is turned into the world before its angle is taken, so the angle includes mirroring
    // and the object's own rotation.
    return bone < 0 ? 0 : FigureToWorld().Direction(CurrentPose()[bone].axis).Angle();
}
// The aim's target bone keeps following the world point. Other bones are converted once and then
// move along with the figure.
void Skeleton::SetBonePosition(const Text& name, Vec2 world) {
    const int bone = FindBone(name);
    if (bone < 0) return;
    if (bone == m_Animator->GetFigure()->aim.target)
        m_Target = world;
    else
        m_Animator->Place(bone, FigureToWorld().Inverse().Point(world));
}
void Skeleton::AimAt(Vec2 world) {
    m_Target = world;
    m_Animator->SetAiming(true);
}
// m_Target stays set, so CurrentPose goes on handing it to the animator.
void Skeleton::StopAiming() { m_Animator->SetAiming(false); }
bool Skeleton::IsAiming() const { return m_Animator->IsAiming(); }
float Skeleton::Height() const {
    const figures::Figure* figure = Animator().GetFigure();
    // Measured as a direction, so where the object stands and which way it faces don't change the
    // result.
    return figure ? FigureToWorld().Direction({0, figure->height}).Length() : 0;
}
