/*
 * Fits the keyboard and the tray to the screen by choosing between two sets of sizes. The base
 * class recalculates on creation, enabling, first frame and resize; the subclasses write to their
 * own rect and lay it out at once.
 */
#include "games/wordle/auto_size.h"

#include "engine/draw/screen.h"

using namespace Engine;

static const Registered<WordleButtonAutoSize, WordleTargetAutoSize> registered;

// 1920 by 1080 gives 1.78 and is wide; 1024 by 768 gives 1.33 and isn't.
static bool IsWide() { return Screen::Size().x / Screen::Size().y > 1.5f; }

void WordleAutoSize::OnCreated() {
    Screen::Event_Resized().Add(this, &WordleAutoSize::Calculate);
    Calculate();
}

void WordleButtonAutoSize::Describe(Fields& field) {
    FIELDS(field, _minWidth, _maxWidth, _gridMinSize, _gridMaxSize, _grid);
}

void WordleButtonAutoSize::Calculate() {
    const float cell = IsWide() ? _gridMaxSize : _gridMinSize;
    _grid->cell = {cell, cell};
    auto& rect = *Get<Rect>();
    rect.SetSize({IsWide() ? _maxWidth : _minWidth, rect.Size().y});
    rect.LayOutNow();
}

void WordleTargetAutoSize::Describe(Fields& field) { FIELDS(field, _minPadding, _maxPadding); }

void WordleTargetAutoSize::Calculate() {
    auto& rect = *Get<Rect>();
    Sides margin = rect.Margin();
    margin.bottom = margin.top = IsWide() ? _maxPadding : _minPadding;
    rect.SetMargin(margin);
    rect.LayOutNow();
}
