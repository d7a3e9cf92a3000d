/*
 * Adds one boot component to its own object as soon as it is created. A wanted scene preview takes
 * precedence over the configured value.
 */
#include "app/boot/BootChoice.h"

#include "app/boot/Logo.h"
#include "app/boot/ScenePreview.h"
#include "app/boot/Vt6DemoLogo.h"
#include "core/BuildConfig.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(BootChoice);

void BootChoice::WhenCreated() {
    if (ScenePreview::IsWanted()) {
        Owner().AddComponent<ScenePreview>();
    } else if (ConfigKeys::kBoot.Get() == "demo") {
        Owner().AddComponent<Vt6DemoLogo>();
    } else {
        // Any configured value other than "demo" leads here.
        Owner().AddComponent<Logo>();
    }
}
