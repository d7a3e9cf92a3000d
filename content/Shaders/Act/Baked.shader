// A surface whose vertices follow baked frames, selected by a `BakeAnim`. The mesh is a grid of _Grid vertices, evenly
// distributed over its uv. _Frames contains such a grid for each frame, starting with the first row. Red, green and
// blue are the vertex's movement along the world axes, from -_Reach to _Reach.
#pragma vertex

uniform sampler2D _Frames;
uniform vec2 _Grid = vec2(2.0);
uniform float _Reach = 1.0;
// How much darker folds are that face away from the light.
uniform float _Folds = 0.0;

uniform float _AnimStart = 0.0;
uniform float _AnimEnd = 1.0;
uniform float _AnimOff = 0.0;
uniform float _Speed = 0.0;
uniform float _SceneStart = 0.0;

#ifdef VERTEX
vec3 Baked(ivec2 vertex, float frame) {
    // `mod` also wraps negative numbers, unlike a remainder.
    int shown = int(_AnimStart + mod(frame, max(_AnimEnd - _AnimStart, 1.0)) + 0.5);
    return (texelFetch(_Frames, vertex + ivec2(0, shown * int(_Grid.y)), 0).rgb * 255.0 - 128.0) / 127.0 * _Reach;
}

vec3 Offset(ivec2 vertex, float frame) {
    vertex.x = clamp(vertex.x, 0, int(_Grid.x) - 1);
    return mix(Baked(vertex, floor(frame)), Baked(vertex, floor(frame) + 1.0), fract(frame));
}

void Move() {
    float frame = _AnimOff + (time - _SceneStart) * _Speed;
    ivec2 vertex = ivec2(uv * (_Grid - 1.0) + 0.5);
    worldPosition += Offset(vertex, frame);
    float slope = (Offset(vertex + ivec2(1, 0), frame).z - Offset(vertex - ivec2(1, 0), frame).z) / _Reach;
    color.rgb *= 1.0 - _Folds * smoothstep(-0.3, 0.6, slope);
}
#else
vec4 Shade() { return Texel(uv) * color; }
#endif
