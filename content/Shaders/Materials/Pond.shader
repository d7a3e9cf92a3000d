// A flat water surface. Shallow water and foam follow the ground in _DepthMap (BGFXSea); without the map the water is
// deep everywhere. The sun in the direction _LightDir (SightCameraSync) is reflected.
#pragma include Shared/Depth

uniform sampler2D _DepthMap;
uniform vec4 _LightDir = vec4(0.0, 4.0, 5.0, 0.0);
uniform float _Glint = 1.0;  // 0: none
uniform float _GlintSize = 1.3;

const vec4 kShallow = vec4(vec3(164, 229, 244) / 255.0, 0.8);
const vec4 kMiddle = vec4(vec3(150, 213, 238) / 255.0, 0.95);
const vec4 kDeep = vec4(vec3(123, 192, 232) / 255.0, 1.0);

// Returns the part of the pixel where `amount` is above zero.
float Above(float amount) { return clamp(amount / clamp(fwidth(amount), 1e-5, 0.03) + 0.5, 0.0, 1.0); }

// A moving line at the shore, and a thin line that approaches it.
float Foam(float depth, vec2 place) {
    float lap = sin(3.1 * place.x + 1.3 * time) * sin(2.7 * place.y - 0.9 * time);
    float wave = fract(0.22 * time + 0.06 * lap);
    float line = Above(0.011 * sin(radians(180.0) * wave) - abs(depth - mix(0.24, 0.05, wave)));
    return max(Above(0.055 + 0.018 * lap - depth), 0.8 * line);
}

// Short strokes in rows, which are longer near the sun's reflection.
float Glint(vec2 place) {
    float eyeHeight = eyePosition.y - worldPosition.y;
    vec2 mirrored = mix(eyePosition.xz, _LightDir.xz, eyeHeight / (eyeHeight + _LightDir.y - worldPosition.y));
    vec2 cellSize = vec2(0.62, 0.2);
    float row = floor(place.y / cellSize.y);
    vec2 inCells = place / cellSize + vec2(0.38 * row + 0.12 * sin(time + 2.0 * row), 0.0);
    vec2 fromMiddle = (fract(inCells) - 0.5) * cellSize;
    float chance = fract(sin(dot(floor(inCells), vec2(12.9898, 7.233))) * 437.585);
    float nearness = 1.0 - length((place - fromMiddle - mirrored) * vec2(1.25, 1.0)) / _GlintSize;
    float strength = clamp(1.5 * nearness, 0.0, 1.0) * (0.7 + 0.3 * sin(2.6 * time + 40.0 * chance));
    float toStroke = length(vec2(max(abs(fromMiddle.x) - 0.21 * strength, 0.0), fromMiddle.y));
    float stroke = clamp((0.055 * sqrt(strength) - toStroke) / fwidth(place.y), 0.0, 1.0);
    return max(stroke, 0.3 * smoothstep(-0.2, 1.0, 1.0 - distance(place, mirrored) / _GlintSize));
}

vec4 Shade() {
    float depth = worldPosition.y - PlaceBehind(_DepthMap).y;
    vec4 water = mix(mix(kShallow, kMiddle, Above(depth - 0.3)), kDeep, Above(depth - 0.62));
    float white = max(Foam(depth, worldPosition.xz), _Glint * Glint(worldPosition.xz));
    return mix(Premultiply(water), vec4(1.0), white);
}
