// For the mask of `GroundShadows`: projects a sprite's outline onto the ground in the direction of the light.
#pragma replaces Transparent
#pragma vertex

uniform vec4 _GroundShadowWay = vec4(0.0, -1.0, 0.0, 0.0);
// Set by the map's sprites that fade with the camera's height.
uniform float _FadeAlpha = 1.0;
uniform float _Alpha = 1.0;

#ifdef VERTEX
void Move() {
    // Limits the length of the shadow when the sun is low.
    worldPosition.xz += _GroundShadowWay.xz * worldPosition.y / max(-_GroundShadowWay.y, 0.2);
    worldPosition.y = 0.0;
}
#else
// Ignores the pale shadow that is part of a drawing.
vec4 Shade() { return vec4(smoothstep(0.4, 0.8, Texel(uv).a) * color.a * _FadeAlpha * _Alpha); }
#endif
