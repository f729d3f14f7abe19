/*
 * Tests drawing at the level of command lists, materials and shaders, down to single pixels.
 * Nearly all of them build a small shader with Drawn.Fill, record draws into a target with
 * Drawn.Into or draw with Drawn.ColorOf, and compare the bytes read back with values worked out by
 * hand. They run through GpuThread.Run, which gives them the one thread that owns the context and
 * fails them if the driver reports an error.
 */
using VeltEngine;

namespace Engine.Tests;

public class RenderingDrawTests
{
    static readonly Color32 red = new(255, 0, 0, 255), green = new(0, 255, 0, 255), blue = new(0, 0, 255, 255), black = new(0, 0, 0, 255);

    [Fact]
    public void A_textured_quad_lands_where_rows_and_winding_say() => GpuThread.Run(() =>
    {
        var texture = new Texture2D(2, 2, GraphicsFormat.R8G8B8A8_UNorm) { Filter = FilterMode.Point };
        // Rows go from the bottom up: red and green below, blue and white above. Point filtering
        // keeps the four corners of the target exact.
        texture.SetPixels<Color32>([red, green, blue, new(255, 255, 255, 255)]);
        texture.Apply();
        var material = new Material(Shader.Find("Velt/Unlit")!);
        material.SetTexture("_MainTex", texture);
        var target = Drawn.Target();
        Drawn.Into(target, list => list.DrawMesh(Drawn.Quad(), Matrix4x4.Identity, material));

        var pixels = Drawn.Pixels(target);
        Assert.Equal([red, green, blue, new(255, 255, 255, 255)], [pixels[0], pixels[15], pixels[15 * 16], pixels[15 * 16 + 15]]);

        // Seen from behind it is culled, unless culling is turned round.
        var behind = Matrix4x4.Scale(new Vector3(-1, 1, 1));
        Drawn.Into(target, list => list.DrawMesh(Drawn.Quad(), behind, material));
        Assert.Equal(black, Drawn.Middle(target));
        Drawn.Into(target, list =>
        {
            list.SetInvertCulling(true);
            list.DrawMesh(Drawn.Quad(), behind, material);
            // Turned back, so that the setting does not reach beyond this draw.
            list.SetInvertCulling(false);
        });
        Assert.NotEqual(black, Drawn.Middle(target));
    });

    [Fact]
    public void Uniforms_of_all_types_arrive() => GpuThread.Run(() =>
    {
        // Each channel shows one type. _M[2].x is column 2, row 0, which is M02, so a transposed
        // matrix would give 0. The unsigned and signed integers are 51 and 102 and come back as
        // these very bytes.
        var material = Drawn.Fill("vec4(_M[2].x, float(_U.y) / 255, float(_I[2]) / 255, 1)", globals: "uniform mat3 _M; uniform uvec2 _U; uniform int _I[3];");
        var values = new MaterialPropertyBlock();
        values.SetMatrix(Shader.PropertyId("_M"), new Matrix4x4 { M02 = 1 });
        values.SetVector(Shader.PropertyId("_U"), new Vector4(9, 51));
        values.SetFloats(Shader.PropertyId("_I"), [7, 8, 102]);
        Assert.Equal(new Color32(255, 51, 102, 255), Drawn.ColorOf(material, values));
    });

    [Theory]
    [InlineData("color", GraphicsFormat.R8G8B8A8_UNorm, 55)]       // declared colours become linear light
    [InlineData("color", GraphicsFormat.R8G8B8A8_SRGB, 128)]       // which the target turns back
    [InlineData("color hdr", GraphicsFormat.R8G8B8A8_UNorm, 128)]
    [InlineData("vector", GraphicsFormat.R8G8B8A8_UNorm, 128)]
    public void Only_declared_colours_are_converted(string type, GraphicsFormat format, byte expected) => GpuThread.Run(() =>
    {
        var material = Drawn.Fill("_Value", $"properties {{ _Value {type} 1 1 1 1 }}");
        // 128 / 255 is about 0.5 as sRGB and 0.216 as linear light, which is 55 as a byte. An sRGB
        // target encodes it to 128 again; HDR colours and plain vectors go through untouched.
        material.SetColor("_Value", new Color(128 / 255f, 0, 0));
        Assert.Equal(expected, Drawn.ColorOf(material, format: format).R);
    });

    [Fact]
    public void Values_come_from_block_material_shader_then_globals() => GpuThread.Run(() =>
    {
        // _Own is declared as a property with a default, _Free is just a uniform, so the two
        // channels show how each kind finds its value. A channel's byte is the value times 255:
        // 0.2 gives 51.
        var declared = Drawn.Fill("_Own, _Free, 0, 1", "properties { _Own float 0.2 }", globals: "uniform float _Free;");
        var id = Shader.PropertyId("_Own");
        Assert.Equal(new Color32(51, 0, 0, 255), Drawn.ColorOf(declared));   // the shader's default, and nothing

        Shader.SetGlobalFloat(id, 1);
        Shader.SetGlobalFloat(Shader.PropertyId("_Free"), 0.4f);
        Assert.Equal(new Color32(51, 102, 0, 255), Drawn.ColorOf(declared)); // a declared value hides the global one

        declared.SetFloat(id, 0.6f);
        var block = new MaterialPropertyBlock();
        block.SetFloat("_Free", 0.8f);
        // The material's 0.6 takes the place of the default, and the block's 0.8 that of the
        // global 0.4.
        Assert.Equal(new Color32(153, 204, 0, 255), Drawn.ColorOf(declared, block));
        block.SetInt(id, 1);                                                 // ints and floats are one value
        Assert.Equal(new Color32(255, 204, 0, 255), Drawn.ColorOf(declared, block));
        // Without the block both fall back, so drawing with it has left nothing behind in the
        // material.
        Assert.Equal(new Color32(153, 102, 0, 255), Drawn.ColorOf(declared));
    });

    [Fact]
    public void Arrays_and_matrices_reach_their_uniforms() => GpuThread.Run(() =>
    {
        // Reads the second elements, since the first would be right even with a wrong spacing. The
        // three channels expect 0.2, 0.4 and the 0.6 of the translation.
        var material = Drawn.Fill("_Floats[1], _Vectors[1].y, (_Matrix * vec4(0, 0, 0, 1)).x, 1", globals: "uniform float _Floats[2]; uniform vec3 _Vectors[2]; uniform mat4 _Matrix;");
        material.SetFloats("_Floats", [0, 0.2f]);
        material.SetVectors("_Vectors", [default, new Vector4(0, 0.4f)]);
        material.SetMatrix("_Matrix", Matrix4x4.Translate(new Vector3(0.6f, 0, 0)));
        Assert.Equal(new Color32(51, 102, 153, 255), Drawn.ColorOf(material));
    });

    [Theory]
    [InlineData("", 0)]
    [InlineData("_LOW", 51)]
    [InlineData("_HIGH", 102)]
    [InlineData("_HIGH _LOW", 51)]        // one of a group: the first
    [InlineData("_FOG", 153)]
    [InlineData("_FOG _HIGH _OTHER", 255)]
    public void Keywords_choose_the_variant(string on, byte expected) => GpuThread.Run(() =>
    {
        // Two groups: _FOG on or off, and at most one of _LOW and _HIGH. The source sees a keyword
        // as KW_LOW and so on. With _FOG and _HIGH the value is 0.6 + 0.4 = 1; _OTHER is in no
        // group and changes nothing.
        var material = Drawn.Fill("value, 0, 0, 1", "keywords { _FOG | _LOW _HIGH }", globals: """
            #ifdef KW_LOW
            const float q = 0.2;
            #elif defined(KW_HIGH)
            const float q = 0.4;
            #else
            const float q = 0;
            #endif
            #ifdef KW_FOG
            const float value = 0.6 + q;
            #else
            const float value = q;
            #endif
            """);
        foreach (var keyword in on.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            material.EnableKeyword(keyword);
        Assert.Equal(expected, Drawn.ColorOf(material).R);

        // The same from the global set.
        var plain = new Material(material.Shader);
        foreach (var keyword in on.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Shader.EnableKeyword(keyword);
        Assert.Equal(expected, Drawn.ColorOf(plain).R);
        // The global set is shared by all materials, so it is cleared for whatever draws next.
        foreach (var keyword in on.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Shader.DisableKeyword(keyword);
    });

    [Fact]
    public void Stencil_depth_and_blend_state_follow_the_file_and_the_values() => GpuThread.Run(() =>
    {
        var target = Drawn.Target();
        // Writes 5 into the stencil of the left half. Reference and comparison stand in brackets,
        // which takes them from the material's values.
        var mark = Drawn.Fill("0, 0, 1, 1", state: "stencil ref=[_Ref] comp=Always pass=Replace  zwrite off");
        mark.SetInt("_Ref", 5);
        var fill = Drawn.Fill("1, 0, 0, 1", state: "stencil ref=[_Ref] comp=[_Comp]  zwrite off");
        fill.SetInt("_Ref", 5);
        fill.SetInt("_Comp", (int)CompareFunction.Equal);
        Drawn.Into(target, list =>
        {
            list.DrawMesh(Drawn.Quad(right: 0), Matrix4x4.Identity, mark);
            // Passes where the stencil is 5: red on the left, and the right stays black. Columns 3
            // and 12 lie well inside the two halves.
            list.DrawMesh(Drawn.Quad(), Matrix4x4.Identity, fill);
        });
        var row = Drawn.Pixels(target);
        Assert.Equal([red, black], [row[3], row[12]]);

        var solid = Drawn.Fill("0, 1, 0, 1");
        var glass = Drawn.Fill("1, 0, 0, 0.5", state: "zwrite off blend SourceAlpha OneMinusSourceAlpha");
        Drawn.Into(target, list =>
        {
            list.DrawMesh(Drawn.Quad(z: 0), Matrix4x4.Identity, solid);
            list.DrawMesh(Drawn.Quad(z: 0.5f), Matrix4x4.Identity, fill);   // behind, and at another stencil value
            // Nearer, as smaller z is in front. Half red over green is 127.5 in both channels,
            // which may round either way.
            list.DrawMesh(Drawn.Quad(right: 0, z: -0.5f), Matrix4x4.Identity, glass);
        });
        row = Drawn.Pixels(target);
        Assert.Equal(green, row[12]);
        Assert.InRange(row[3].R, 127, 128);
        Assert.InRange(row[3].G, 127, 128);
    });

    [Fact]
    public void Clears_stay_inside_the_viewport_and_new_targets_reset_it() => GpuThread.Run(() =>
    {
        var target = Drawn.Target();
        Drawn.Into(target, list =>
        {
            // Just the right half is cleared to white.
            list.SetViewport(new Rect(8, 0, 8, 16));
            list.Clear(ClearFlag.All, Color.White);
            // Setting the target again, even the same one, brings back the full viewport. The quad
            // over the lower half therefore reaches the left edge too, while the upper left keeps
            // its black.
            list.SetRenderTarget(new RenderTargetId(target));
            list.DrawMesh(Drawn.Quad(top: 0), Matrix4x4.Identity, Drawn.Fill("1, 0, 0, 1"));
        });
        var pixels = Drawn.Pixels(target);
        Assert.Equal([red, red, black, new Color32(255, 255, 255, 255)], [pixels[0], pixels[15], pixels[15 * 16], pixels[15 * 16 + 15]]);
    });

    [Fact]
    public void Bound_as_depth_a_texture_gives_its_depth_part_only() => GpuThread.Run(() =>
    {
        var (color, both) = (Drawn.Target(), Drawn.Target());
        // Leaves blue and a nearer depth on the left half.
        Drawn.Into(both, list => list.DrawMesh(Drawn.Quad(right: 0, z: -0.5f), Matrix4x4.Identity, Drawn.Fill("0, 0, 1, 1")));
        Drawn.Into(color, list =>
        {
            // Uses the depth of the other target but not its colour. The red quad at z 0 fails
            // behind the left half and passes on the right, and the blue picture must stay as it
            // was.
            list.SetRenderTarget(color, both);
            list.DrawMesh(Drawn.Quad(), Matrix4x4.Identity, Drawn.Fill("1, 0, 0, 1"));
        });
        Assert.Equal([black, red], [Drawn.Pixels(color)[3], Drawn.Pixels(color)[12]]);
        Assert.Equal([blue, black], [Drawn.Pixels(both)[3], Drawn.Pixels(both)[12]]);
    });

    [Fact]
    public void Lists_copy_values_and_replay_with_temporaries_and_blits() => GpuThread.Run(() =>
    {
        var (target, id) = (Drawn.Target(), Shader.PropertyId("_Picture"));
        var material = Drawn.Fill("_Value", globals: "uniform vec4 _Value;");
        // Swaps red and blue. The red drawn into the temporary arrives as blue, which shows that
        // the picture went by way of it.
        var reader = Drawn.Fill("texture(_Picture, vec2(0.5)).bgra", globals: "uniform sampler2D _Picture;");
        var block = new MaterialPropertyBlock();
        block.SetColor("_Value", Color.White);
        var list = CommandList.Get("replayed");
        list.SetViewProjection(Matrix4x4.Identity, Matrix4x4.Identity);
        list.GetTemporary(id, new RenderTextureDescriptor { Width = 4, Height = 4, Format = GraphicsFormat.R8G8B8A8_UNorm });
        list.SetRenderTarget(new RenderTargetId(id));
        // The list must record the value that the block holds at DrawMesh: not the white set
        // earlier, nor the emptiness after Clear.
        block.SetColor("_Value", new Color(1, 0, 0));
        list.DrawMesh(Drawn.Quad(), Matrix4x4.Identity, material, block: block);
        block.Clear();
        // No source is given; the reader finds the temporary through the id, which is also the
        // name of its sampler.
        list.Blit(RenderTargetId.None, target, reader);
        list.ReleaseTemporary(id);
        // White goes over the target between the rounds, so the second blue can come just from the
        // replay, which takes and releases its temporary anew.
        for (var i = 0; i < 2; i++)
        {
            Graphics.Execute(list);
            Assert.Equal(blue, Drawn.Middle(target));
            Graphics.Blit(Texture2D.White, target);
            Assert.Equal(new Color32(255, 255, 255, 255), Drawn.Middle(target));
        }
    });

    [Fact]
    public void A_broken_shader_names_its_place_and_draws_magenta() => GpuThread.Run(() =>
    {
        var messages = new List<string>();
        void Listen(LogKind kind, string message, string stack) => messages.Add(message);
        Application.LogReceivedThreaded += Listen;
        try
        {
            // An unknown name, so the shader does not compile.
            var material = Drawn.Fill("missing");
            Assert.Equal(new Color32(255, 0, 255, 255), Drawn.ColorOf(material));
            Assert.Equal(new Color32(255, 0, 255, 255), Drawn.ColorOf(material));
        }
        finally
        {
            // The event is static and would keep the listener after the test.
            Application.LogReceivedThreaded -= Listen;
        }
        // Drawn twice but reported once, with the shader's name and the place of the error.
        Assert.Contains($"{"Test/Fill"}", Assert.Single(messages));
        Assert.Contains("(9)", messages[0]);
    });

    [Fact]
    public void The_frame_reaches_screen_reads_in_full() => GpuThread.Run(() =>
    {
        EngineHost.Step(0.02f);
        // With no active target, ReadPixels reads the frame itself. It is set again below, after
        // drawing into the frame's texture.
        RenderTexture.Active = null;
        Drawn.Into(FrameTarget.Texture, list => list.Clear(ClearFlag.Color, new Color(1, 0, 0)));
        RenderTexture.Active = null;
        var copy = new Texture2D(Screen.Width, Screen.Height, TextureFormat.RGBA32, mips: false);
        copy.ReadPixels(new Rect(0, 0, Screen.Width, Screen.Height), 0, 0);
        // First and last pixel together show that the whole area was read.
        Assert.Equal([red, red], [copy.GetPixels<Color32>()[0], copy.GetPixels<Color32>()[^1]]);

        var file = ImageCodec.Png(copy);
        // Starts at 1 by 1, so the right size afterwards must come from the file.
        var again = new Texture2D(1, 1, TextureFormat.RGBA32);
        Assert.True(ImageCodec.Load(again, file));
        Assert.Equal((Screen.Width, Screen.Height, red), (again.Width, again.Height, again.GetPixels<Color32>()[0]));
    });
}
