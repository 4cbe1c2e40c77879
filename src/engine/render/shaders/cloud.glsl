// A cloud far away, as a picture of which way its faces look.
// blend: alpha
// depth: read
// sides: both
// include: placed
BETWEEN vec3 uvAndHeight;
flat BETWEEN mat3 lightFrom; // the right, above and the eye
flat BETWEEN vec3 lightAround;
flat BETWEEN vec3 rim; // light that comes around its edges
flat BETWEEN vec3 air;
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

    // Puffs are soft: light from all sides evens their faces out, and some shines through them.
    vec3 towardsSun = vec3(dot(right, sunwards.xyz), dot(above, sunwards.xyz), -dot(ahead, sunwards.xyz));
    vec3 sunny = sunColour.rgb * 0.75 + lowLight.rgb * 0.3;
    vec3 through = sunColour.rgb * (0.7 * Square(Square(max(-towardsSun.z, 0.0))));
    vec3 direct = sunny * 0.3;
    lightFrom = mat3(direct * towardsSun.x, direct * towardsSun.y, direct * towardsSun.z - through);
    lightAround = sunny * 0.65 + through * 1.15;
    rim = sunColour.rgb * (0.25 + 1.5 * Square(max(-towardsSun.z, 0.0)));

    float near = smoothstep(0.03, 0.3, ahead.y);
    // Faint ones take the sky's colour, but hide the stars.
    float opacity = instanceRow2.y;
    strengths = vec3(mix(mix(0.45, 0.8, lowLight.a), 1.0, near) * opacity, _CloudDarkness, min(opacity * 4.0, 1.0));
    air = SkyLight(ahead) * (1.0 - strengths.x);
    vec3 place = right * corner.x + above * ((corner.y * 0.5 - 0.06) * instanceRow2.z);
    place = cameraPosition.xyz + instanceRow0.xyz + place * instanceRow0.w;
    gl_Position = worldToClip * vec4(place, 1.0);
    gl_Position.z = gl_Position.w;
}
#else
uniform sampler2D picture;

void main() {
    vec4 form = texture(picture, uvAndHeight.xy);
    vec3 facing = form.rgb * (2.0 / max(form.a, 0.01)) - 1.0;
    float open = 0.72 + 0.16 * facing.y + 0.3 * uvAndHeight.z;
    vec3 light = skyLight.rgb * open + lightAround + lightFrom * facing;
    light += rim * (Square(1.0 - facing.z) * (0.5 + 0.5 * facing.y));
    light *= (1.0 - strengths.y * (1.0 - 0.2 * open * open)) * strengths.x;
    shown = vec4(sqrt(light + air), form.a * strengths.z);
}
#endif
