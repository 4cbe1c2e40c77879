// A cloud far away, lit by what its picture says of its form.
// blend: alpha
// depth: read
// sides: both
// include: placed
BETWEEN vec3 uvAndHeight;
flat BETWEEN vec3 lightFrom; // the right, above and the eye
flat BETWEEN vec3 lightAround;
flat BETWEEN vec3 rim; // light that comes through where it is thin
BETWEEN vec3 air;
flat BETWEEN vec3 strengths; // of its own light before the air, of shades in it, and of all

#ifdef VERTEX
uniform float _CloudDarkness;

void main() {
    // Its place as the eye sees it and its width; where its picture lies in that of all forms; which way round it is,
    // its opacity and its tallness.
    vec2 corner = vertexPosition.xy;
    vec3 ahead = normalize(instanceRow0.xyz);
    vec3 right = normalize(cross(vec3(0.0, 1.0, 0.0), ahead)) * instanceRow2.x;
    vec3 above = cross(ahead, right) * instanceRow2.x;
    uvAndHeight = vec3(instanceRow1.xy + (corner + vec2(0.5, 0.0)) * instanceRow1.zw, corner.y);

    // Clouds are soft: light reaches far around them, and some shines through where they are thin.
    vec3 towardsSun = vec3(dot(right, sunwards.xyz), dot(above, sunwards.xyz), -dot(ahead, sunwards.xyz));
    float behind = Square(max(-towardsSun.z, 0.0));
    vec3 sunny = sunColour.rgb * 0.75 + lowLight.rgb * 0.3;
    lightFrom = towardsSun * vec3(0.4, 0.4, 0.15);
    lightAround = sunny * (1.0 - 0.35 * behind);
    rim = sunColour.rgb * (0.15 + 1.5 * behind);

    float near = smoothstep(0.03, 0.3, ahead.y);
    // Faint ones take the sky's colour, but hide the stars.
    float opacity = instanceRow2.y;
    strengths = vec3(mix(mix(0.45, 0.8, lowLight.a), 1.0, near) * opacity, _CloudDarkness, min(opacity * 4.0, 1.0));
    vec3 place = right * corner.x + above * ((corner.y * 0.5 - 0.06) * instanceRow2.z);
    place = instanceRow0.xyz + place * instanceRow0.w;
    air = SkyLight(normalize(place)) * (1.0 - strengths.x);
    gl_Position = worldToClip * vec4(cameraPosition.xyz + place, 1.0);
    gl_Position.z = gl_Position.w;
}
#else
uniform sampler2D picture;

void main() {
    vec4 form = texture(picture, uvAndHeight.xy);
    vec3 facing = vec3(form.rg * 2.0 - 1.0, 0.0);
    facing.z = sqrt(max(1.0 - dot(facing.xy, facing.xy), 0.0));
    float open = 0.6 + 0.2 * facing.y + 0.35 * uvAndHeight.z;
    vec3 light = skyLight.rgb * open + lightAround * (0.55 + dot(lightFrom, facing) + 0.15 * facing.y);
    light += fogColour.rgb * (0.25 * (1.0 - uvAndHeight.z));
    light += rim * Square(1.0 - form.b);
    light *= (1.0 - strengths.y * (1.0 - 0.2 * open * open)) * strengths.x;
    shown = vec4(sqrt(light + air), form.a * strengths.z);
}
#endif
