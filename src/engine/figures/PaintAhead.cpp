/*
 * Walks through the scene in rounds and marks the pictures that its objects may draw, so that they
 * are painted early and the unmarked ones can be let go. The Stage calls the Survey before
 * drawing: a new scene gets one whole round at once, later rounds are spread over frames. A round
 * takes objects from the queue m_Open, keeps the pictures of their components, and adds their
 * children and the templates that their fields lead to. Pictures are let go only when the queue is
 * empty, since before that some in use are still unmarked.
 */
#include "engine/figures/PaintAhead.h"

#include <malloc.h>

#include <unordered_set>

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Effects.h"
#include "engine/draw/Painters.h"
#include "engine/draw/Stage.h"
#include "engine/figures/FigureLibrary.h"
#include "engine/figures/FigurePictures.h"
#include "engine/figures/Ground.h"
#include "engine/figures/Scenery.h"
#include "engine/figures/Skeletons.h"
#include "engine/ui/widgets/Image.h"

namespace {

using Steady = std::chrono::steady_clock;

// Looked at between two objects, so a single object with much to keep can overrun it.
constexpr std::chrono::milliseconds kShareOfFrame{1};
// Counted from start to start: a round that took longer is followed by the next one at the next
// frame.
constexpr double kRoundEvery = 0.5; // seconds
constexpr int kRoundsOfGrace = 4;   // within a scene, for what comes and goes

void Keep(const PictureRef& picture) {
    if (picture) AtlasPicture::Of(*picture).Keep();
}

void KeepProp(const std::string& name) { Keep(Picture::Load("prop/" + name)); }

void KeepFigure(const Skeleton& skeleton) {
    const figures::Figure* figure = Skeletons::FigureOf(skeleton);
    if (!figure) return;
    auto& pictures = World::Get().Module<figures::FigurePictures>();
    pictures.Keep(*figure);
    if (figure->isHero) return; // his skins are bought; others change theirs in the midst of a scene
    auto& library = figures::FigureLibrary::Get();
    for (const std::string& skin : library.SkinsOf(figure->name)) pictures.Keep(*library.FindFigure(skin));
}

void KeepEffect(const Particles& particles) {
    // An effect that isn't found has no pictures to keep.
    if (const auto* layers = Effects::Find(particles.m_Effect))
        for (const EffectLayer& layer : *layers) Keep(layer.picture->picture);
}

template <class T>
const T* As(const Component& component) {
    // The component's own record vouches for the type, derived ones included, which is what makes
    // the static_cast valid.
    return component.GetRecord().IsA(reflect::recordOf<T>) ? static_cast<const T*>(&component) : nullptr;
}

void KeepByKind(const Component& component) {
    // An Image is asked for before the test for Renderer, which sends all other kinds away early.
    if (const auto* image = As<Image>(component)) return Keep(image->GetPicture());
    if (!As<Renderer>(component)) return;
    // This also catches what derives from SpriteRenderer, such as SceneryProp.
    if (const auto* sprite = As<SpriteRenderer>(component)) return Keep(sprite->GetPicture());
    if (const auto* line = As<LineRenderer>(component)) return Keep(Picture::Load(line->m_Picture));
    if (const auto* particles = As<Particles>(component)) return KeepEffect(*particles);
    if (const auto* skeleton = As<Skeleton>(component)) return KeepFigure(*skeleton);
    if (As<ChasmView>(component)) return KeepProp(ChasmView::kProp);
    if (const auto* block = As<GroundBlock>(component)) std::ranges::for_each(block->Props(), KeepProp);
    if (const auto* scenery = As<Scenery>(component)) std::ranges::for_each(scenery->Pictures(), Keep);
}

void KeepPicturesOf(const Component& component) {
    World::Guard(component, "painted ahead", [&] { KeepByKind(component); });
}

// Of what outlasts scenes only this much: the header leads to every dialog, and closed ones gather there.
void KeepShown(const Object& object) {
    // A hidden object ends the walk for its whole branch here, while VisitNext goes into hidden
    // children too.
    if (!object.IsActive()) return;
    for (const auto& component : object.Components()) KeepPicturesOf(*component);
    object.EachChild(KeepShown);
}

// Goes round the scene: all at once before its first frame, later a little at each frame.
class Survey {
public:
    Survey() {
        // The callback holds `this`, so the Survey has to live as long as the Stage may call it.
        Stage::Get().BeforeDrawing([this](bool isSceneNew) { isSceneNew ? MeetScene() : GoOn(); });
    }

private:
    void MeetScene() {
        AtlasPicture::LetGoOfUnkept(kRoundsOfGrace); // ends the old scene's last round
        figures::FigureLibrary::Get().ForgetDrafts();
        BeginRound();
        while (!m_Open.empty()) VisitNext();
        // Stricter than during a scene: after this full round, what only the old scene needed gets
        // no grace.
        AtlasPicture::LetGoOfUnkept(1);
        // Hands the heap memory that was just freed back to the system.
        malloc_trim(0);
    }

    void GoOn() {
        // An unfinished round goes on whatever the time; only the start of a new one has to wait.
        if (m_Open.empty() && Time::RealNow() < m_NextRound) return;
        if (m_Open.empty()) BeginRound();
        const auto end = Steady::now() + kShareOfFrame;
        while (!m_Open.empty() && Steady::now() < end) VisitNext();
        if (m_Open.empty()) AtlasPicture::LetGoOfUnkept(kRoundsOfGrace);
    }

    void BeginRound() {
        // The templates met in the last round are forgotten too, so each round follows them afresh
        // and keeps their pictures again.
        m_Open = {World::Get().Scene()};
        KeepShown(*World::Get().Persistent());
        m_Templates.clear();
        m_NextRound = Time::RealNow() + kRoundEvery;
    }

    void VisitNext() {
        // Copied before the pop, which destroys the queue's own Ref. The object may have been
        // destroyed since an earlier frame queued it; then it is passed over.
        const Ref<Object> object = m_Open.front();
        m_Open.pop_front();
        if (!object) return;
        for (const auto& component : object->Components()) {
            KeepPicturesOf(*component);
            FollowFields(component->GetRecord(), component.get());
        }
        object->EachChild([&](Object& child) { m_Open.push_back(&child); });
    }

    void FollowFields(const reflect::Record& record, const void* value) {
        record.EachField([&](const reflect::Field& field) { Follow(*field.type, field.In(value)); });
    }

    // Goes down through records and lists until it meets references: a list of records that each
    // hold a reference leads to one Meet per item. A list whose count is kNull has no items to
    // visit.
    void Follow(const reflect::Type& type, const void* value) {
        if (type.ref) return Meet(type.ref->get(value));
        if (type.kind == reflect::Kind::Record) return FollowFields(*type.record, value);
        const std::size_t count = type.kind == reflect::Kind::List ? type.box->count(value) : 0;
        for (std::size_t i = 0; count != reflect::kNull && i < count; i++) Follow(*type.item, type.box->at(value, i));
    }

    // A reference leads to a Component or else to an Object. Those that aren't templates are left
    // alone, as the walk through the scene reaches its objects by itself. From a part of a
    // template it climbs to the outermost object below Templates, because VisitNext only goes
    // downwards. The set lets each template in once a round, so templates that refer to each other
    // don't keep the round going for ever.
    void Meet(Tracked* target) {
        const auto* component = dynamic_cast<Component*>(target);
        Object* object = component ? component->GetObject() : static_cast<Object*>(target);
        if (!object || !object->IsTemplate()) return;
        while (object->Parent() && object->Parent() != World::Get().Templates()) object = object->Parent();
        if (m_Templates.insert(object).second) m_Open.push_back(object);
    }

    std::deque<Ref<Object>> m_Open;
    // These pointers are compared but never followed, so they may outlive their objects until the
    // next round clears them.
    std::unordered_set<const Object*> m_Templates; // met in this round
    double m_NextRound = 0;
};

}

void PaintAhead() {
    Painters::Get().Start();
    World::Get().Module<Survey>();
}
