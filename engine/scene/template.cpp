/*
 * Makes templates known as a kind of content and lists the assets that a template's text names.
 */
#include "engine/scene/template.h"

#include "engine/data/content.h"
#include "engine/scene/text/json_fields.h"

namespace Engine {
namespace {

[[maybe_unused]] const bool isKnown =
    (Content::AddKind(Template::Folder, [](const Json& text) { return std::make_unique<Template>(text); }), true);

}  // namespace

std::vector<Asset*> Template::Needs() { return AssetsNamedBy(_text); }

}  // namespace Engine
