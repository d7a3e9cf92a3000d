// To be included: the scene's lights, as the engine's `Light` publishes them.

uniform vec4 _AmbientColor = vec4(1.0);
uniform int _LightCount = 0;
uniform vec4 _LightPlaces[6];  // w: one over the range, and 0 for light from far away
uniform vec4 _LightAims[6];    // w: the cosine at the edge of the cone
uniform vec4 _LightColors[6];

// The factor for this pixel's colour. `sunshine` is the share of the light from far away that reaches it. What has no
// normal is left as it is.
vec3 Illumination(float sunshine) {
    float size = dot(normal, normal);
    if (size == 0.0) return vec3(1.0);
    vec3 facing = normal * inversesqrt(size);
    vec3 light = _AmbientColor.rgb;
    for (int i = 0; i < _LightCount; ++i) {
        vec3 toLight = -_LightAims[i].xyz;
        float share = sunshine;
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
}
