#ifdef COARSE
in vec4 v_colour;
out vec4 o_colour;

void main()
{
    o_colour = v_colour;
}
#else
#include toon.glsl
in vec3 v_world;
in vec3 v_normal;
in vec4 v_colour;
#ifdef TEXTURE
in vec2 v_uv;
uniform sampler2D u_texture;               // premultiplied, as displayed
#endif
out vec4 o_colour;

void main()
{
    vec4 albedo = vec4(v_colour.rgb, 1.0) * u_base;
#ifdef TEXTURE
    vec4 texel = texture(u_texture, v_uv);
    albedo *= vec4(pow(texel.rgb / max(texel.a, 0.004), vec3(2.2)), texel.a);
#endif
#ifdef CUTOUT
    if (albedo.a < u_surface.z) discard;
#endif
#ifdef BILLBOARD
    float side = 1.0;
#else
    float side = gl_FrontFacing ? 1.0 : -1.0;
#endif
    o_colour = shade(albedo, v_colour.a, v_world, normalize(v_normal) * side);
}
#endif
