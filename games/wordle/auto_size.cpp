#include "games/wordle/auto_size.h"

#include "engine/draw/screen.h"

using namespace Engine;

static const Registered<WordleButtonAutoSize, WordleTargetAutoSize> registered;

static bool IsWide() { return Screen::Size().x / Screen::Size().y > 1.5f; }

void WordleAutoSize::OnCreated() {
    Screen::Event_Resized().Add(this, &WordleAutoSize::Calculate);
    Calculate();
}

void WordleButtonAutoSize::Describe(Fields& field) {
    field("_minWidth", _minWidth);
    field("_maxWidth", _maxWidth);
    field("_gridMinSize", _gridMinSize);
    field("_gridMaxSize", _gridMaxSize);
    field("_grid", _grid);
}

void WordleButtonAutoSize::Calculate() {
    const float cell = IsWide() ? _gridMaxSize : _gridMinSize;
    _grid->cell = {cell, cell};
    auto& rect = *Get<Rect>();
    rect.SetSize({IsWide() ? _maxWidth : _minWidth, rect.Size().y});
    rect.LayOutNow();
}

void WordleTargetAutoSize::Describe(Fields& field) {
    field("_minPadding", _minPadding);
    field("_maxPadding", _maxPadding);
}

void WordleTargetAutoSize::Calculate() {
    auto& rect = *Get<Rect>();
    Sides margin = rect.Margin();
    margin.bottom = margin.top = IsWide() ? _maxPadding : _minPadding;
    rect.SetMargin(margin);
    rect.LayOutNow();
}
