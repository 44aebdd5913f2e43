/*
 * Spawns a pooled number at a position and sends it back to the pool after one second.
 */
#include "heroes/TextDamEffect.h"

#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "engine/ui/Label.h"
#include "framework/Constants.h"

REFLECT_COMPONENT(TextDamEffect, Component, FIELDS(m_LbDam), METHODS())

TextDamEffect* TextDamEffect::Spawn(Vec2 position, int amount, bool /*isCrit*/, bool /*isBySkill*/) {
    // Callers must expect null: when numbers are switched off, for an amount of 0, or without the
    // template.
    const Object* original =
        Constants::SHOW_TEXT_DAM && amount ? Resources::LoadTemplate("Prefabs/UI/Common/TextDamEffect") : nullptr;
    if (!original) return nullptr;
    auto* number = Pool::Spawn(*original, position)->GetComponent<TextDamEffect>();
    // The sign is dropped, so -35 and 35 both read 35.
    number->m_LbDam->SetText(std::to_string(std::abs(amount)));
    Pool::Return(number->GetObject(), 1);
    return number;
}
