/*
 * Turns a text into a tree of objects in two passes. Make creates objects and attaches components,
 * calling itself for children and, by way of MakeTemplate, for templates; each component goes on
 * _pending with its text. Fill then reads the fields in that order, so a template's values come
 * first and the text that uses it overrides them. _pending holds pointers into the texts, which
 * must stay in place until Build returns.
 */
#include "engine/scene/text/builder.h"

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"
#include "engine/scene/state_machine.h"
#include "engine/scene/template.h"
#include "engine/scene/text/json_fields.h"
#include "engine/text/letters.h"

namespace Engine {
namespace {

// The object's own members. Those that are no members of its own are left to the builder.
struct ObjectFields {
    Vec3 position, angles, scale = Vec3::One;
    bool isActive = true;
    std::string layer, tag;

    void Describe(Fields& field) {
        FIELDS(field, position, angles);
        // Another name for the z of angles, read after it: with "angles": [0, 0, 30] and "angle":
        // 90, z ends up as 90.
        field("angle", angles.z);
        FIELDS(field, scale);
        field("active", isActive);
        FIELDS(field, layer, tag);
    }
};

bool IsComponent(const std::string& name) { return !name.empty() && IsCapital(name[0]); }

}  // namespace

void Builder::Build(const Json& text, const std::string& file) {
    _texts.push_back(&text);
    Make(_root, text, file, _root);
    Fill();
}

void Builder::Make(SceneObject& object, const Json& text, const std::string& file, SceneObject& root) {
    if (text.kind != Json::Kind::Object) {
        Log::Error("{0}:{1}: {2}: an object with its components is wanted here", file, text.line, object.Path());
        return;
    }
    // Comes first wherever the key stands, so that the template's components and children are
    // there to be found and changed.
    if (const Json* key = text.Find("template")) MakeTemplate(object, *key, file);

    // Takes copies of the object's own members only: the reader below reports whatever nobody asks
    // for, which components and children would be.
    Json own = Json::Object();
    own.line = text.line;
    const Json* children = nullptr;
    for (const Json& member : text.items) {
        if (IsComponent(member.name)) MakeComponent(object, member, file, root);
        else if (member.name == "children" && member.kind == Json::Kind::Object) children = &member;
        else if (member.name != "template") own.items.push_back(member);
    }
    // Waits until all components are attached, since MakeChildren looks for a StateMachine, which
    // may stand after "children" in the text.
    if (children) MakeChildren(object, *children, file, root);
    if (own.items.empty()) return;
    // Starts from the present values, so that what the text leaves out stays as a template set it.
    // The layer starts empty, which means unchanged.
    ObjectFields fields{object._position, object._angles, object._scale, object._isSwitchedOn, {}, object.tag};
    {
        JsonReader reader(own, {file, &object, &root});
        fields.Describe(reader);
    }
    object._position = fields.position;
    object._angles = fields.angles;
    object._scale = fields.scale;
    object._isSwitchedOn = fields.isActive;
    object.tag = fields.tag;
    if (!fields.layer.empty()) object.layer = Layers::Named(fields.layer);
}

void Builder::MakeChildren(SceneObject& object, const Json& text, const std::string& file, SceneObject& root) {
    const bool areStates = object.Get<StateMachine>();
    for (const Json& child : text.items) {
        SceneObject* made = object.Child(child.name);
        if (!made) {
            made = new SceneObject(child.name, &object);
            // Only a new child gets this default; one that a template has made keeps its own
            // switch.
            made->_isSwitchedOn = !areStates;
        }
        Make(*made, child, file, root);
    }
}

void Builder::MakeTemplate(SceneObject& object, const Json& key, const std::string& file) {
    const Template* source = Content::Find<Template>(key.text);
    // Compares addresses of the texts being read. If A uses B and B uses A, the second A is found
    // here, which ends the recursion. Using A twice side by side is fine, as its text is popped in
    // between.
    const bool isWithinItself = source && std::ranges::count(_texts, &source->Text());
    if (!source || isWithinItself) {
        return Log::Error("{0}:{1}: {2}: {3} \"{4}\"", file, key.line, object.Path(),
                          source ? "a template can't be a part of itself:" : "there is no template", key.text);
    }
    _texts.push_back(&source->Text());
    // The object is also passed as the root, so that "/..." paths in a template begin at the
    // object it fills.
    Make(object, source->Text(), Content::FileOf("templates", source->Key()), object);
    _texts.pop_back();
}

void Builder::MakeComponent(SceneObject& object, const Json& text, const std::string& file, SceneObject& root) {
    const auto space = text.name.find(' ');
    std::string problem;
    const Type* type = Type::Find(std::string_view(text.name).substr(0, space), &problem);
    if (!type || !type->createComponent) {
        if (type) problem = "\"" + text.name + "\" is no component";
        Log::Error("{0}:{1}: {2}: {3}", file, text.line, object.Path(), problem);
        return;
    }
    // A template's component is changed; one with a number is the second, third, ... of its type.
    int number = space == text.name.npos ? 1 : std::atoi(text.name.c_str() + space);
    // Counts down over components of the same type: "SoundSource 2" passes the first and takes the
    // second. When there are too few, one more is attached, whatever the number.
    for (Component* component : object._components) {
        if (component->_type != type || --number > 0) continue;
        _pending.push_back({component, &text, file, &root});
        return;
    }
    Guarded("Making " + type->name, &object, [&] { _pending.push_back({&object.Attach(*type), &text, file, &root}); });
}

void Builder::Fill() {
    for (const Pending& pending : _pending) {
        Guarded("Filling the fields of " + pending.component->_type->name, pending.component, [&] {
            JsonReader reader(*pending.text, {pending.file, pending.component->_object, pending.root});
            pending.component->Describe(reader);
        });
    }
}

}  // namespace Engine
