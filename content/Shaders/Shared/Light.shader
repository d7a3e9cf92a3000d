// For `#pragma include`: the scene's lights, which the engine's `Light` sets. A shader that lists the keyword SUN_ALONE
// is much cheaper while the only light is a directional light.

uniform vec4 _AmbientColor = vec4(1.0);
uniform int _LightCount = 0;
uniform vec4 _LightPlaces[6];  // w: 1 / range, or 0 for a directional light
uniform vec4 _LightAims[6];    // w: the cosine at the edge of the cone
uniform vec4 _LightColors[6];

// Returns the factor for this pixel's colour: 1 if the mesh has no normals.
vec3 Illumination() {
    float size = dot(normal, normal);
    if (size == 0.0) return vec3(1.0);
    vec3 facing = normal * inversesqrt(size);
#ifdef SUN_ALONE
    return _AmbientColor.rgb + _LightColors[0].rgb * max(0.0, -dot(facing, _LightAims[0].xyz));
#else
    vec3 light = _AmbientColor.rgb;
    for (int i = 0; i < _LightCount; ++i) {
        vec3 toLight = -_LightAims[i].xyz;
        float share = 1.0;
        if (_LightPlaces[i].w > 0.0) {
            vec3 way = _LightPlaces[i].xyz - worldPosition;
            float nearness = max(0.0, 1.0 - length(way) * _LightPlaces[i].w);
            toLight = normalize(way);
            float inCone = smoothstep(_LightAims[i].w, _LightAims[i].w + 0.02, -dot(toLight, _LightAims[i].xyz));
            share = nearness * nearness * inCone;
        }
        light += _LightColors[i].rgb * share * max(0.0, dot(facing, toLight));
    }
    return light;
#endif
}
