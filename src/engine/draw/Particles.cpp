/*
 * Emits and draws small pictures whose motion is a formula of their age. Play sends each layer's
 * burst and notes whether any layer has a rate; OnUpdate then drops the dead and lets EmitSteadily
 * add those that fell due since m_EmittedUntil. A particle's start values are fixed at birth, and
 * DrawOne works out the rest from the time, so nothing is moved step by step.
 */
#include <random>

#include "engine/draw/Effects.h"
#include "engine/draw/Renderers.h"
#include "engine/ui/UI.h"

REFLECT_COMPONENT(Particles, Renderer, FIELDS(m_Effect, m_PlayOnEnable), METHODS(Play, Stop, Clear))

namespace {

constexpr float kFadesFrom = 0.6f; // of its life

// Not the game's source: looks must not change what happens.
float Pick(float from, float to) {
    static std::minstd_rand source;
    return from + (to - from) * static_cast<float>(source() % 10001) / 10000;
}

}

void Particles::OnEnable() {
    Clear();
    if (m_PlayOnEnable) Play();
}

void Particles::Play() {
    const auto* layers = Effects::Find(m_Effect);
    // An empty name quietly means no effect; an unknown one is logged.
    if (!layers) return m_Effect.empty() ? void() : Log::Caught("particles", "there is no effect '" + m_Effect + "'");
    m_EmittedUntil = Time::Now();
    m_IsEmitting = false;
    for (const EffectLayer& kind : *layers) {
        for (int i = 0; i < static_cast<int>(kind.count); i++) Emit(kind, Time::Now());
        m_IsEmitting |= kind.rate > 0;
    }
}
void Particles::Stop() { m_IsEmitting = false; }
void Particles::Clear() {
    Stop();
    m_Particles.clear();
}
bool Particles::IsPlaying() const { return m_IsEmitting || !m_Particles.empty(); }

void Particles::Emit(const EffectLayer& kind, double born) {
    const Affine place = GetObject()->ToDrawn();
    const float unit = GetComponentInParent<Canvas>() ? 1 : kShapeUnit;
    const float angle = kind.direction + Pick(-0.5f, 0.5f) * kind.spread;
    const Vec2 from{Pick(-0.5f, 0.5f) * kind.area.x, Pick(-0.5f, 0.5f) * kind.area.y};
    // The search needs m_Particles sorted by kind; going in behind its equals keeps them so.
    const auto above = std::ranges::upper_bound(m_Particles, &kind, {}, &Particle::kind); // in the order of the layers
    m_Particles.insert(
        above, {.kind = &kind,
                .position = place.Point(from * unit),
                .velocity = place.Direction(Vec2::FromAngle(angle)) * Pick(kind.speed.from, kind.speed.to) * unit,
                .born = born,
                .life = Pick(kind.life.from, kind.life.to),
                .scale = place.Scale().x * unit * Pick(0.75f, 1.25f),
                .turn = Pick(0, 360)});
}

void Particles::OnUpdate() {
    const double now = Time::Now();
    std::erase_if(m_Particles, [&](const Particle& p) { return now - p.born >= p.life; });
    if (m_IsEmitting) EmitSteadily();
}

void Particles::EmitSteadily() {
    const auto* layers = Effects::Find(m_Effect); // it may be another one by now, or none
    if (!layers) return Stop();
    const double now = Time::Now();
    for (const EffectLayer& kind : *layers) {
        if (kind.rate <= 0) continue;
        const double every = 1 / kind.rate;
        // Births lie on multiples of 1 / rate, whatever the frame rate: at rate 4, from 1.1 to
        // 1.6, they are 1.25 and 1.5, and the next call goes on at 1.75.
        for (double t = (std::floor(m_EmittedUntil / every) + 1) * every; t <= now; t += every) Emit(kind, t);
    }
    // Set after the loop, as all layers count from the same time.
    m_EmittedUntil = now;
}

void Particles::Draw(Batch& batch, const Affine& worldToCanvas) const {
    for (const Particle& particle : m_Particles) DrawOne(batch, worldToCanvas, particle, m_Color);
}

void Particles::DrawOne(Batch& batch, const Affine& worldToCanvas, const Particle& p, Color tint) {
    const EffectLayer& kind = *p.kind;
    const float age = static_cast<float>(Time::Now() - p.born), lived = Clamp01(age / p.life);
    // The velocity gained since birth. Half of it times the age is the way fallen: gravity 2,
    // scale 1 and age 3 give -6 and -9.
    const Vec2 fall{0, -kind.gravity * p.scale * age};
    const Vec2 velocity = p.velocity + fall;
    // Without spin it points where it flies; a motionless one has no direction and keeps its
    // random turn.
    const float turn = kind.spin != 0 || velocity == Vec2{} ? p.turn + kind.spin * age : velocity.Angle();
    const float size = p.scale * Lerp(kind.size.from, kind.size.to, lived);
    const Affine place =
        worldToCanvas * Affine::Of(p.position + p.velocity * age + fall * (age / 2), turn, {size, size});
    // At 0.8 of its life it has 0.2 / 0.4, half of its alpha, left.
    tint.a *= lived > kFadesFrom ? (1 - lived) / (1 - kFadesFrom) : 1;
    batch.Quad(*kind.picture->picture, place, kind.picture->area, tint * kind.tint);
}
