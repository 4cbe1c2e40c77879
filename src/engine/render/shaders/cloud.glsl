// A cloud far away, as a picture of which way its faces look.
// blend: alpha
// depth: read
// sides: both
// include: placed
BETWEEN vec2 uv;
BETWEEN float height;
FACE vec3 ahead;
FACE vec3 towardsSun; // to the right, upwards and towards the eye
FACE float opacity;

#ifdef VERTEX
void main() {
    // A place as the eye sees it and a width; where the picture lies in that of all forms; which way round it is.
    vec2 corner = vertexPosition.xy;
    ahead = normalize(instanceRow0.xyz);
    vec3 right = normalize(cross(vec3(0.0, 1.0, 0.0), ahead)) * instanceRow2.x, above = cross(ahead, right) * instanceRow2.x;
    towardsSun = vec3(dot(right, sunwards.xyz), dot(above, sunwards.xyz), -dot(ahead, sunwards.xyz));
    opacity = instanceRow2.y;
    height = corner.y;
    uv = instanceRow1.xy + (corner + vec2(0.5, 0.0)) * instanceRow1.zw;
    vec3 place = cameraPosition.xyz + instanceRow0.xyz + (right * corner.x + above * (corner.y * 0.5 - 0.06)) * instanceRow0.w;
    gl_Position = worldToClip * vec4(place, 1.0);
    gl_Position.z = gl_Position.w;
}
#else
uniform sampler2D picture;
uniform float _CloudDarkness;

void main() {
    vec4 form = texture(picture, uv);
    if (form.a < 0.01) discard;
    vec3 facing = form.rgb / form.a * 2.0 - 1.0;
    // Puffs are soft: light from all sides evens their faces out.
    float sunny = clamp(0.55 + 0.45 * dot(facing, towardsSun), 0.0, 1.0);
    float open = 0.72 + 0.22 * facing.y + 0.3 * height;
    float through = Square(Square(max(-towardsSun.z, 0.0))) * (1.15 - facing.z);
    vec3 light = skyLight.rgb * open + sunColour.rgb * (sunny * 0.75 + through * 0.7) + lowLight.rgb * (0.3 * sunny);
    light *= mix(1.0, 0.07 + 0.25 * open * open, _CloudDarkness);
    float near = smoothstep(0.03, 0.3, ahead.y);
    light = mix(SkyLight(ahead), light, mix(0.45, 0.8, lowLight.a) * (1.0 - near) + near);
    shown = vec4(sqrt(light), form.a * opacity * 0.97);
}
#endif
