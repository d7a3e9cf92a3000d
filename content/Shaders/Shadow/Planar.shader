// An additional material for objects with a `PlanarShadow`: draws the object again, flat on the plane.
#pragma blend Multiply
#pragma overlap Once
#pragma order -10
#pragma vertex
#pragma include Shared/Shade

uniform mat4 _PlanarShadowProjectionMatrix;
uniform float _Strength = 0.3;

#ifdef VERTEX
void Move() {
    vec4 flattened = _PlanarShadowProjectionMatrix * vec4(worldPosition, 1.0);
    worldPosition = flattened.xyz / flattened.w;
}
#else
vec4 Shade() {
    if (Texel(uv).a * color.a < 0.5) discard;
    return vec4(kShadeTint, 1.0) * _Strength;
}
#endif
