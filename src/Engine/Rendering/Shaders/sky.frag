in vec2 v_spot;
uniform vec3 u_forward;
uniform vec3 u_right;                      // to the edge of the view, one metre ahead
uniform vec3 u_up;
uniform vec4 u_stops[6];                   // rgb as displayed, w = sine of the angle over the horizon
uniform vec4 u_sun;                        // direction, sine of its radius (0 = no disc)
uniform float u_colourfulness;
out vec4 o_colour;
#ifdef PANORAMAS
uniform sampler2D u_first;
uniform sampler2D u_second;
uniform vec4 u_first_paint;                // rgb: its tint times its share; w: its turn, in whole turns
uniform vec4 u_second_paint;
#endif

void main()
{
    vec3 d = normalize(u_forward + u_right * v_spot.x + u_up * v_spot.y);
#ifdef PANORAMAS
    vec2 spot = vec2(atan(d.x, d.z) / 6.2831853 + 0.5, (1.0 - d.y) / 1.1);
    vec3 c = textureLod(u_first, vec2(fract(spot.x + u_first_paint.w), spot.y), 0.0).rgb * u_first_paint.rgb
           + textureLod(u_second, vec2(fract(spot.x + u_second_paint.w), spot.y), 0.0).rgb * u_second_paint.rgb;
#else
    vec3 c = u_stops[0].rgb;
    for (int i = 1; i < 6; i++) c = mix(c, u_stops[i].rgb, smoothstep(u_stops[i - 1].w, max(u_stops[i].w, u_stops[i - 1].w + 1e-4), d.y));
#endif
#ifdef SUN
    float s = max(dot(d, u_sun.xyz), 0.0);
    c = mix(c, vec3(1.0, 0.72, 0.45), min(pow(s, 14.0) * 0.28 + pow(s, 90.0) * 0.35, 1.0) * min(u_sun.w * 40.0, 1.0));
    vec3 disc = mix(vec3(0.941, 0.431, 0.278), vec3(1.0, 0.780, 0.502), smoothstep(-1.0, 1.0, (d.y - u_sun.y) / u_sun.w));
    c = mix(disc, c, smoothstep(u_sun.w - 0.0015, u_sun.w + 0.0015, distance(d, u_sun.xyz)));
#endif
    o_colour = vec4(mix(vec3(dot(c, vec3(0.3, 0.55, 0.15))), c, u_colourfulness), 1.0);
}
