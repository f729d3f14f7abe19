/*
 * Checks which mip level the streaming system requests as a thing stands near or far, first with
 * an unlimited budget and then with none. The one test sets the global parameters, registers a
 * mesh and a material, and then calls Near, which moves the thing, moves the viewer and reads
 * RequestedMip back. The steps share one texture, so their order matters.
 */
using Orvex.Core;
using Orvex.Streaming.Quarn;
using VeltEngine;
using VeltEngine.Entities;

namespace World.Tests.Streaming;

public sealed class TextureLevelTests
{
    const uint Cube = 901, Bricks = 902;

    /// <summary>A texture of 1024 texels on 4 square metres, seen on a screen of 1000 texels at one metre.</summary>
    [Fact]
    public void Textures_are_as_fine_as_the_nearest_thing_needs_and_stay_so_within_the_budget()
    {
        using var land = new StreamedLand();
        land.Stream(new(), default);
        (GlobalParameters.EnableMipmapStreaming, GlobalParameters.TextureMaxReductionLevel, GlobalParameters.TextureMemoryBudget) = (true, 5, ulong.MaxValue);
        (GlobalParameters.CameraWidth, GlobalParameters.CameraHeight, GlobalParameters.Fov) = (2000, 2000, 90);
        var texture = new Texture2D(1024, 1024, GraphicsFormat.R8G8B8A8_UNorm, true) { StreamsMips = true };
        var material = new Material(Shader.Find("Velt/Unlit")!);
        material.SetTexture(Shader.PropertyId("_MainTex"), texture);
        var (store, levels) = (EntityWorld.Default!.Store, EntityWorld.Default.GetExisting<MipmapStreamingSystem>()!);
        levels.RegisterMesh(Cube, 1);
        levels.RegisterMaterial(material, Bricks);
        Assert.Equal(2, texture.RequestedMip);

        var thing = store.Create(store.CreateArchetype(typeof(MeshMaterial), typeof(LocalToWorld), typeof(WorldRenderBounds)));
        store.Set(thing, new MeshMaterial { Mesh = Cube, Material = Bricks });
        store.Set(thing, new LocalToWorld { Value = Matrix4x4.Identity });
        var side = 3f;
        Assert.Equal(0, Near(1));
        Assert.Equal(0, Near(30));

        // Now what is far costs too much.
        GlobalParameters.TextureMemoryBudget = 0;
        texture.RequestedMip = 0;
        // A metre covers 1000 pixels at one metre and so about 50 at 20. The texture has 512
        // texels to the metre, and 512 / 50 is about 10, between 2^3 and 2^4, hence 3. At 200
        // metres the reduction limit of 5 holds.
        Assert.Equal(3, Near(20));
        Assert.Equal(5, Near(200));
        Assert.Equal(1, Near(5));

        levels.UnRegisterMaterial(Bricks);
        // Once unregistered, the texture keeps its 1, although 200 metres gave 5 before.
        Assert.Equal(1, Near(200));
        store.Destroy(thing);
        GlobalParameters.EnableMipmapStreaming = false;

        int Near(float distance)
        {
            store.Set(thing, new WorldRenderBounds { Value = new(new(distance, 0, 0), Vector3.Zero) });
            // The sign flips, so two calls in a row jump to different places, z -3 and then 3.
            land.Jump(new(0, 0, side = -side));
            return texture.RequestedMip;
        }
    }
}
