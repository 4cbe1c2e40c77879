// Torn scraps of cloud above the horizon, and rain that falls from them.
// include: placed
BETWEEN vec2 uv;
BETWEEN vec4 cloud; // its light; a: how much of it there is
BETWEEN vec4 rain;
BETWEEN vec3 rim; // light that comes through where it is thin

#ifdef VERTEX
const float away = 2200.0; // metres: nearer lands stand before them
const float turns = 4.0;   // of the picture, all around

void main() {
    // The ring begins where the gap in the clouds is widest.
    vec3 ahead = vertexPosition;
    ahead.xz = vertexPosition.z * clearing.xz + vertexPosition.x * vec2(clearing.z, -clearing.x);
    vec2 place = cameraPosition.xz + ahead.xz * away;
    gl_Position = worldToClip * vec4(place.x, ahead.y * away, place.y, 1.0);
    uv = vec2(vertexUv.x * turns, ahead.y * 5.0);
    float storm = lowLight.a * zenith.w, open = Clearing(ahead), angle = vertexUv.x * 6.2832;
    float lowest = mix(0.005 + 0.009 * sin(angle * 5.0) + 0.006 * sin(angle * 11.0 + 1.0), 0.035, open);
    float thickness = (ahead.y - lowest) * 14.0 + 0.1 + 0.7 * smoothstep(0.045, 0.065, ahead.y);
    thickness = clamp(thickness, 0.0, 1.2) * Fade(0.09, 0.15, ahead.y);
    vec3 dark = (skyLight.rgb + fogColour.rgb) * vec3(0.15, 0.145, 0.18) * (2.5 - 1.5 * lowLight.a);
    cloud = vec4(dark, thickness * storm);
    rim = lowLight.rgb * (0.04 + 0.2 * open);
    rain = vec4(mix(dark * 1.5, SkyLight(ahead), 0.12), storm * Fade(0.06, 0.15, ahead.y) * (0.9 - 0.2 * open));
}
#else
uniform sampler2D picture;

void main() {
    vec3 form = texture(picture, uv).rgb;
    float thickness = cloud.a - form.r, scrap = smoothstep(0.0, 0.3, thickness);
    float shower = form.g * rain.a;
    vec3 light = cloud.rgb * (0.7 + 0.6 * form.b) + rim * Square(clamp(1.0 - thickness * 7.0, 0.0, 1.0));
    shown = vec4(sqrt(mix(rain.rgb, light, scrap)), scrap + shower * (1.0 - scrap));
}
#endif
