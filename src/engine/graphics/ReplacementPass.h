#pragma once

#include <string_view>

#include "engine/object/Ref.h"

class Camera;
class Shader;

/// Draws a scene with one shader in place of others. A shader says what kind of surface it paints by the line
///
///     #pragma rendertype NAME
namespace ReplacementPass {

/// Without the line, "Opaque" for a solid shader and "Transparent" for any other.
std::string_view RenderTypeOf(const Shader& shader);

/// Draws into the camera's target, now. Renderers whose shader is of the replacement's render type are drawn with the
/// replacement and their own materials' values; nothing else is drawn.
void Render(const Camera& camera, Ref<Shader> replacement);

}  // namespace ReplacementPass
