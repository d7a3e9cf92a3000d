// For the mask of `GroundShadows`: a sprite's outline, laid on the ground the way the light goes.
#pragma replaces Transparent
#pragma vertex

uniform vec4 _GroundShadowWay = vec4(0.0, -1.0, 0.0, 0.0);
// Of the map's sprites that fade with the camera's height.
uniform float _FadeAlpha = 1.0;
uniform float _Alpha = 1.0;

#ifdef VERTEX
void Move() {
    // However low the sun stands, a shadow ends.
    worldPosition.xz += _GroundShadowWay.xz * worldPosition.y / max(-_GroundShadowWay.y, 0.2);
    worldPosition.y = 0.0;
}
#else
// The pale blot that is painted under a drawing is no part of its outline.
vec4 Shade() { return vec4(smoothstep(0.4, 0.8, Texel(uv).a) * color.a * _FadeAlpha * _Alpha); }
#endif
