/*
 * Answers from a template's text alone whether its service exists: each top-level member is looked
 * up as a type, then the template it builds on.
 */
#include "engine/scene/singleton.h"

#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/scene/template.h"

namespace Engine {

bool IsRegistered(const Template& service) {
    for (const Json& member : service.Text().items) {
        const Type* type = Type::Find(member.name);
        if (type && type->isRegistered && type->isRegistered()) return true;
    }
    const Template* base = Content::Find<Template>(service.Text()["template"].text);
    return base && IsRegistered(*base);
}

}  // namespace Engine
