#pragma once

#include "app/boot/BootObject.h"

/// The boot component of the demo build. Applies no patches. `MainConfig` can switch off the entrance service and the
/// game server.
class Vt6DemoLogo final : public BootObject {
public:
    static void Describe(Fields& fields);

    Vt6DemoLogo() : BootObject(ResourceBoot::Build::Demo, "CN") {}

    bool skipDownload = false;

private:
    void Init() override;
    Task Boot() override;
};
