// A bank of mist that moves back and forth and is thinner near solid objects. Requires EnableCameraDepth.
#pragma vertex
#pragma include Shared/Depth

uniform sampler2D _CameraDepthTexture;
// The mist has its full density at this distance from a surface.
uniform float _Softness = 1.5;
uniform float _Drift = 0.6;

#ifdef VERTEX
void Move() { worldPosition.x += _Drift * sin(0.25 * time + 0.4 * worldPosition.z); }
#else
vec4 Shade() {
    return Texel(uv) * color * smoothstep(0.0, _Softness, distance(worldPosition, PlaceBehind(_CameraDepthTexture)));
}
#endif
