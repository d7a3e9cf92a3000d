// For `#pragma include`: the colour of shadows, and the shadow map of a `CustomSelfShadow`. Shaders that receive these
// shadows need the keywords SHADOW_ON and PCF_ON.

// The colour is multiplied by this in full shadow: a cool colour, never black.
const vec3 kShadeTint = vec3(29.0, 74.0, 74.0) / 255.0;

#ifdef SHADOW_ON
uniform sampler2D _shadowMap;
uniform mat4 _depthVPBias;
uniform mat4 _depthV;
uniform float _farplaneScale;
uniform float _lightShadowMapbias;
uniform float _ShadowIntensity;
uniform float _shadowMapSize;

// Returns 1 if the map's texel contains something nearer to the light than `depth`.
float Hidden(ivec2 texel, float depth) { return step(texelFetch(_shadowMap, texel, 0).r, depth); }

vec3 LightWay() { return vec3(_depthV[0].z, _depthV[1].z, _depthV[2].z); }

float ShadeOnMap(vec3 place, vec3 facing) {
    float side = float(textureSize(_shadowMap, 0).x);
    // Tests a point one or two texels away from the surface. Otherwise the surface would shade itself in stripes.
    float texelWidth = 1.0 / (side * length(vec3(_depthVPBias[0].x, _depthVPBias[1].x, _depthVPBias[2].x)));
#ifdef PCF_ON
    vec4 clear = vec4(place + 2.2 * texelWidth * facing, 1.0);
#else
    vec4 clear = vec4(place + texelWidth * facing, 1.0);
#endif
    vec2 onMap = (_depthVPBias * clear).xy;
    float depth = min((_depthV * clear).z * _farplaneScale, 1.0) - _lightShadowMapbias;
    if (max(abs(onMap.x - 0.5), abs(onMap.y - 0.5)) > 0.5 - 2.0 / side) return 0.0;
#ifdef PCF_ON
    // Averages three by three texels, weighted by distance.
    vec2 at = onMap * _shadowMapSize;
    vec2 off = fract(at) - 0.5;
    vec3 across = vec3(0.5 - off.x, 1.0, 0.5 + off.x) / 2.0;
    vec3 along = vec3(0.5 - off.y, 1.0, 0.5 + off.y) / 2.0;
    float shade = 0.0;
    for (int y = 0; y < 3; ++y) {
        ivec2 row = ivec2(at) + ivec2(0, y - 1);
        vec3 hidden = vec3(Hidden(row - ivec2(1, 0), depth), Hidden(row, depth), Hidden(row + ivec2(1, 0), depth));
        shade += along[y] * dot(across, hidden);
    }
    return shade;
#else
    return Hidden(ivec2(onMap * side), depth);
#endif
}

// Returns how much of the light is blocked, from 0 to 1. `facing` is the surface's normal, or zero.
float ShadeAt(vec3 place, vec3 facing) {
    // If the surface faces away from the light, the shadow map is too inexact, so the angle determines the shadow.
    float turnedAway = dot(facing, facing) * smoothstep(-0.25, -0.05, dot(facing, LightWay()));
    return max(turnedAway, ShadeOnMap(place, facing));
}

vec3 Shaded(vec3 paint, float shade) { return paint * mix(vec3(1.0), kShadeTint, shade * _ShadowIntensity); }
#else
float ShadeAt(vec3 place, vec3 facing) { return 0.0; }
vec3 Shaded(vec3 paint, float shade) { return paint; }
#endif
