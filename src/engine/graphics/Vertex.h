#pragma once

#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

/// The one vertex of everything that is drawn. The colour has straight alpha and multiplies the texture.
struct Vertex {
    Vector3 position;
    Color32 color{255, 255, 255, 255};
    Vector2 uv;
};
