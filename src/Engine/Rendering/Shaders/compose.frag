// Lays a camera's finished picture onto its viewport.
in vec2 v_spot;
uniform sampler2D u_texture;
uniform vec4 u_used;                       // xy: the share of the texture that holds the picture; zw: half a texel less
out vec4 o_colour;

void main()
{
    o_colour = texture(u_texture, min((v_spot * 0.5 + 0.5) * u_used.xy, u_used.zw));
}
