// Water between pale banks, on a ribbon whose u runs along the river and whose v is the distance from its middle. The
// water is wider at a distance, so that it stays visible. Ripples are only drawn if `detail` is at least 200.

// The width of the water at a short distance.
uniform float _Width = 1.4;

const vec3 kBank = vec3(234, 243, 210) / 255.0;
const vec3 kEdge = vec3(140, 203, 232) / 255.0;
const vec3 kMiddle = vec3(165, 218, 240) / 255.0;

float Cover(float depth, float pixel) { return clamp(depth / pixel + 0.5, 0.0, 1.0); }

// Small white waves in three lanes with different speeds. The pattern repeats after 64 units.
float Ripples(float pixel) {
    float lane = floor(uv.y / 0.32 + 0.5);
    float along = uv.x + time * (0.3 - 0.07 * abs(lane) + 0.03 * lane) + 0.37 * lane;
    vec2 chance = fract(sin(mod(floor(along), 64.0) * vec2(12.9898, 4.1414) + lane * 7.233) * 437.585);
    vec2 inCell = vec2(fract(along) - 0.3 - 0.4 * chance.y, uv.y - lane * 0.32 - (chance.x - 0.3) * 0.2);
    float nearest = clamp(inCell.x, -0.15, 0.15);
    float toWave = distance(inCell, vec2(nearest, -0.028 * sin(nearest * 21.0)));
    float glint = smoothstep(-0.7, 0.2, sin(time * 0.9 + chance.y * 40.0));
    return Cover(0.021 - toWave, pixel) * step(abs(lane), 1.5) * step(chance.x, 0.62) * glint;
}

vec4 Shade() {
    float eyeDistance = 1.0 / gl_FragCoord.w;
    float pixel = max(length(vec2(dFdx(uv.y), dFdy(uv.y))), 1e-5);
    float water = max(_Width / 2.0, eyeDistance * 0.0034);
    float aside = abs(uv.y);

    vec3 paint = mix(kBank, kEdge, Cover(water - aside, pixel));
    paint = mix(paint, kMiddle, Cover(0.62 * water - aside, pixel));
    if (detail >= 200.0) paint = mix(paint, vec3(1.0), 0.8 * Ripples(pixel) * (1.0 - smoothstep(75.0, 110.0, eyeDistance)));
    return vec4(paint, 1.0) * Cover(1.26 * water - aside, pixel);
}
