/*
 * Writes its own string over the text beside it at creation.
 */
#include "hub/spare/menu/text_swap.h"

#include "engine/draw/text/text.h"

static const Engine::Registered<TextSwap> registered;

void TextSwap::OnCreated() {
    if (auto text = Get<Engine::Text>()) text->text = _copyDuruzivovaz;
}
