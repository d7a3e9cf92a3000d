#pragma once

#include "app/boot/BootObject.h"

/// The boot object of the demo build. It applies no patches, and by the switches of `MainConfig` it can do without the
/// entrance and without any network.
class Vt6DemoLogo final : public BootObject {
public:
    static void Describe(Fields& fields);

    Vt6DemoLogo() : BootObject(ResourceBoot::Build::Demo, "CN") {}

    bool skipDownload = false;

private:
    void Init() override;
    Task Boot() override;
};
