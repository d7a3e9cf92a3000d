// A raised lawn with squares of one board cell. Computed from the position on the ground, so that its edges are smooth
// at every size. Shows a bank around the lawn, and nothing beyond it.

uniform vec4 _Area = vec4(0.0, 0.0, 12.0, 12.0);  // minimum x and z, maximum x and z
uniform vec4 _Light = vec4(1.0);
uniform vec4 _Dark = vec4(0.9, 0.9, 0.9, 1.0);
uniform vec4 _Bank = vec4(0.5, 0.5, 0.5, 1.0);
uniform float _Square = 1.2;
uniform float _BankWidth = 0.62;

// Returns which part of a pixel of this size is on the lawn.
float Cover(vec2 place, vec2 pixel) {
    vec2 inside = clamp(min(place - _Area.xy, _Area.zw - place) / pixel + 0.5, 0.0, 1.0);
    return inside.x * inside.y;
}

float DarkShare(vec2 place, vec2 pixel) {
    vec2 wave = abs(mod(place - _Area.xy + 1.5 * _Square, 2.0 * _Square) - _Square) - 0.5 * _Square;
    vec2 side = clamp(2.0 * wave / pixel, -1.0, 1.0);
    return 0.5 - 0.5 * side.x * side.y;
}

vec4 Shade() {
    vec2 place = worldPosition.xz;
    vec2 pixel = fwidth(place);
    vec4 foot = _Bank * Cover(place + _BankWidth, pixel);
    vec4 bank = mix(foot, mix(_Bank, _Light, 0.35), Cover(place + 0.42 * _BankWidth, pixel));
    return mix(bank, mix(_Light, _Dark, DarkShare(place, pixel)), Cover(place, pixel));
}
