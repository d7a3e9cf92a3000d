// For the map of a self shadow: the distance between the light and a surface, relative to the far plane.
#pragma blend Solid
#pragma replaces Opaque Cutout

uniform mat4 _depthV;
uniform float _farplaneScale;

vec4 Shade() {
#if PASS == Cutout
    if (Texel(uv).a * color.a < 0.5) discard;
#endif
    return vec4((_depthV * vec4(worldPosition, 1.0)).z * _farplaneScale);
}
