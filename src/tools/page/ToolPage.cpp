/*
 * Gives the page's controls an operation, registered under the name "Quit", that ends the
 * application.
 */
#include "engine/loop/Application.h"
#include "engine/scene/Component.h"

/// The root of Assets/Tools/Page/Page.prefab.
class ToolPage final : public Component {
public:
    static void Describe(Fields& fields) { fields.Operation("Quit", &ToolPage::Quit); }

private:
    void Quit() { Application::Quit(); }
};

REGISTER_TYPE(ToolPage);
