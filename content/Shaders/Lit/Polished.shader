// A surface with highlights, lit by the scene's lights and up to four more from LightConnectPBRShader.
#pragma blend Solid
#pragma tag DisplayShadow Opaque
#pragma keywords ADDLIGHT_ON SHADOW_ON PCF_ON
#pragma include Shared/Light
#pragma include Shared/Shade

uniform vec4 _Color = vec4(1.0);
uniform float _Roughness = 0.5;

uniform int _PBRLightNum = 0;
uniform vec4 _PBRLightsDir[4];
uniform vec4 _PBRLightsColor[4];
uniform float _PBRLightsIntensity[4];

// The part of a light that reaches the eye: the light scattered by the colour and the light mirrored by tiny facets.
vec3 Reflected(vec3 paint, vec3 facing, vec3 toLight, vec3 toEye) {
    vec3 halfway = normalize(toLight + toEye);
    float spread = pow(max(_Roughness, 0.1), 4.0);
    float slope = mix(1.0, spread, pow(max(dot(facing, halfway), 0.0), 2.0));
    float mirrored = mix(0.04, 1.0, pow(1.0 - clamp(dot(toEye, halfway), 0.0, 1.0), 5.0));
    return (paint * (1.0 - mirrored) + 0.25 * mirrored * spread / (slope * slope)) * max(dot(facing, toLight), 0.0);
}

vec4 Shade() {
    vec3 paint = (Texel(uv) * color * _Color).rgb;
    vec3 lit = min(Shaded(paint * Illumination(), ShadeAt(worldPosition, normal)), 1.0);
#ifdef ADDLIGHT_ON
    vec3 facing = normalize(normal);
    vec3 toEye = normalize(eyePosition.xyz - worldPosition);
    vec3 added = vec3(0.0);
    for (int i = 0; i < _PBRLightNum; ++i)
        added += Reflected(paint, facing, _PBRLightsDir[i].xyz, toEye) * _PBRLightsColor[i].rgb * _PBRLightsIntensity[i];
    // Limits the sum to values below white, so that the shape stays visible by day.
    lit = 1.0 - (1.0 - lit) * exp(-added);
#endif
    return vec4(lit, 1.0);
}
