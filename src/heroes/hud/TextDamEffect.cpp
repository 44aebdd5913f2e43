/*
 * Pops up a pooled number for damage or healing and gives it back to the pool when it has faded.
 * Spawn picks the place, Reset clears what the last use left, and Show sets the look and starts
 * the tweens. The label fades on its own object, so both objects have tweens to stop.
 */
#include "heroes/hud/TextDamEffect.h"

#include "data/state/GameDataManager.h"
#include "engine/core/Random.h"
#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "engine/tween/Tween.h"
#include "engine/ui/layout/Canvas.h"
#include "engine/ui/text/Label.h"
#include "framework/rules/RandomInBall.h"
#include "framework/settings/Constants.h"

REFLECT_COMPONENT(TextDamEffect, Component,
                  FIELDS(m_LbDam, m_ColorDam, m_ColorCrit, m_ColorSkill, m_ColorBuff, m_Canvas), METHODS())

namespace {

constexpr char kTemplate[] = "Prefabs/UI/Common/TextDamEffect";
constexpr float kJitter = 1.2f, kHighestJitter = 0.3f;
constexpr float kPop = 1.5f, kPopTime = 0.15f;
constexpr float kShrink = 0.6f, kShrinkTime = 0.75f;
constexpr float kFadeTime = 0.5f;
constexpr float kArenaScale = 0.75f;

struct Style {
    float scale, hold; // seconds
    int order;
};
constexpr Style kPlain{1, 0.25f, 121}, kCrit{2, 0.25f, 122}, kSkill{2.5f, 0.6f, 123};

}

TextDamEffect* TextDamEffect::Spawn(Vec2 position, int amount, bool isCrit, bool isBySkill) {
    // An amount of 0 shows nothing, and callers get null then.
    const Object* original = Constants::SHOW_TEXT_DAM && amount ? Resources::LoadTemplate(kTemplate) : nullptr;
    if (!original) return nullptr;
    const Vec2 aside = RandomInBall() * kJitter;
    auto* number = Pool::Spawn(*original, position + Vec2{aside.x, std::clamp(aside.y, 0.0f, kHighestJitter)})
                       ->GetComponent<TextDamEffect>();
    number->Reset();
    number->Show(amount, isCrit, isBySkill);
    return number;
}

void TextDamEffect::Reset() {
    // The last use ended with the label faded out, and a tween left from it could still move this
    // one or return it to the pool.
    Tween::KillOn(GetObject());
    Tween::KillOn(m_LbDam->GetObject());
    m_LbDam->SetAlpha(1);
}

void TextDamEffect::Show(int amount, bool isCrit, bool isBySkill) {
    const bool isDamage = amount <= 0;
    // A skill comes before a critical hit in size, order and colour. Healing has its own colour
    // but keeps the size of its style.
    const Style& style = isBySkill ? kSkill : isCrit ? kCrit : kPlain;
    const Color color = !isDamage ? m_ColorBuff : isBySkill ? m_ColorSkill : isCrit ? m_ColorCrit : m_ColorDam;
    m_Scale = style.scale * (GameDataManager::IsPvP() ? kArenaScale : 1);
    if (m_Canvas) m_Canvas->SetSortingOrder(style.order);
    m_LbDam->SetColor(color.WithAlpha(1));
    // Widened first, because the lowest int has no positive counterpart in an int.
    m_LbDam->SetText(std::to_string(std::abs(static_cast<std::int64_t>(amount))));

    const Vec2 aside = RandomInBall() * Random::Range(1.5f, 2.5f);
    // The pop takes 0.3 seconds, then the shrink starts as a separate tween beside the hold. A
    // plain number begins to fade after 0.3 + 0.25 = 0.55 seconds, a skill's after 0.9.
    Tween::On(this)
        .Scale(kPop * m_Scale, kPopTime)
        .Scale(m_Scale, kPopTime)
        .Then([this] { Tween::On(this).Scale(kShrink * m_Scale, kShrinkTime); })
        .Wait(style.hold)
        .Then([this] { Tween::On(m_LbDam.Get()).Fade(0, kFadeTime).Then([this] { Pool::Return(GetObject()); }); })
        .MoveBy({aside.x, std::abs(aside.y)}, Random::Range(0.4f, 0.6f));
}
