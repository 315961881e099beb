/*
 * Offers a method by name that hands the scene from this component's data to the loading screen,
 * which changes to it.
 */
#include "core/spare/scene_transitioner.h"

#include "core/loading/loading_screen.h"

static const Engine::Registered<SceneTransitioner> registered;

void SceneTransitioner::Describe(Engine::Fields& field) {
    FIELDS(field, sceneToTransitionTo);
    field.Method("Transition", this, &SceneTransitioner::Transition);
}

void SceneTransitioner::Transition() { LoadingScreen::ChangeTo(sceneToTransitionTo); }
