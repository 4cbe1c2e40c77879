// Torn scraps of cloud above the horizon, and rain that falls from them.
// include: placed
BETWEEN vec2 uv;
BETWEEN vec4 cloud; // its light; a: how much of it there is
BETWEEN vec4 rain;
BETWEEN vec3 rim; // light that comes through where it is thin

#ifdef VERTEX
const float away = 2200.0; // metres

void main() {
    vec3 ahead = vertexPosition;
    ahead.xz = vertexPosition.z * clearing.xz + vertexPosition.x * vec2(clearing.z, -clearing.x);
    vec3 position = vec3(cameraPosition.xz + ahead.xz * away, ahead.y * away).xzy;
    gl_Position = worldToClip * vec4(position, 1.0);
    uv = vec2(vertexUv.x * 4.0, ahead.y * 5.0);
    float turn = vertexUv.x * 6.2832, open = Clearing(ahead);
    float ragged = 0.5 + 0.3 * sin(turn * 5.0) + 0.2 * sin(turn * 11.0 + 1.0);
    float lowest = mix(-0.01 + 0.03 * ragged, 0.035, open);
    float storm = lowLight.a * zenith.w, ending = Fade(0.11, 0.19, ahead.y);
    vec3 dark = (skyLight.rgb * 0.16 + fogColour.rgb * 0.15) * vec3(0.95, 0.92, 1.15);
    dark *= 2.5 - 1.5 * lowLight.a;
    cloud = vec4(dark, clamp((ahead.y - lowest) * 14.0 + 0.1, 0.0, 1.2) * storm * ending);
    rim = lowLight.rgb * (0.04 + 0.2 * open);
    rain = vec4(mix(dark * 1.5, SkyLight(ahead), 0.12), storm * Fade(0.06, 0.17, ahead.y) * (0.9 - 0.2 * open));
}
#else
uniform sampler2D picture;

void main() {
    vec3 form = texture(picture, uv).rgb;
    float thickness = cloud.a - form.r, scrap = clamp(thickness * 16.0, 0.0, 1.0);
    float shower = form.g * rain.a;
    vec3 light = cloud.rgb * (0.7 + 0.6 * form.b) + rim * Square(clamp(1.0 - thickness * 7.0, 0.0, 1.0));
    shown = vec4(sqrt(mix(rain.rgb, light, scrap)), scrap + shower * (1.0 - scrap));
}
#endif
