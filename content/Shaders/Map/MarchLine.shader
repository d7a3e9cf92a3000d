// The line of a march in the colour of its vertices, with a white border and moving arrows. u runs across the line, v
// along it in units of its width.

// The v up to which the march has already moved.
uniform float _Split = 0.0;
uniform float _SpeedU = 0.0;
uniform float _SpeedV = 0.0;

const float kArrowsApart = 1.5;

float Cover(float depth, float pixel) { return clamp(depth / pixel + 0.5, 0.0, 1.0); }

vec4 Shade() {
    float pixel = max(length(vec2(dFdx(uv.x), dFdy(uv.x))), 1e-4);
    float aside = abs(uv.x - 0.5);

    vec2 moved = uv - time * vec2(_SpeedU, _SpeedV);
    vec2 inCell = vec2(abs(fract(moved.x) - 0.5), (fract(moved.y / kArrowsApart) - 0.5) * kArrowsApart);
    // One side of the arrow, from its tip outwards and back.
    const vec2 arm = vec2(0.2, -0.32);
    float toArrow = length(inCell - arm * clamp(dot(inCell, arm) / dot(arm, arm), 0.0, 1.0));
    float arrow = Cover(0.075 - toArrow, pixel) * smoothstep(8.0, 12.0, 1.0 / pixel);

    float walked = Cover(_Split - uv.y, pixel);
    vec4 ribbon = mix(mix(color, vec4(1.0), 0.16), vec4(1.0), arrow);
    ribbon = mix(vec4(0.75), ribbon, Cover(0.35 - aside, pixel));
    return ribbon * mix(1.0, 0.45, walked) * Cover(0.5 - 0.5 * pixel - aside, pixel);
}
