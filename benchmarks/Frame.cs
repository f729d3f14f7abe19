/*
 * Compares whole engine steps over the village with replaying a prepared command list. Village
 * starts the hidden host, shows the scene at a fixed hour and only then calls Record, which relies
 * on the sun, the passes and the camera being there. Record culls once and writes the shadows, the
 * scene, the plants, the sky and the final full-screen draw into one list. Draw serves both the
 * shadow and the scene part by gathering equal draws into groups.
 */
using Halvor.Rendering;
using Landscapes;
using VeltEngine;

namespace Benchmarks;

/// <summary>
/// A frame of the sample landscape on the lowest grade. The peer draws the same things with the same shaders into targets of the same
/// sizes, as a list of commands that was made once.
/// </summary>
static class Frame
{
    const int Width = 1280, Height = 720, InnerWidth = 856, InnerHeight = 480, ShadowSize = 512, Frames = 5;
    /// <summary>
    /// The reach limits the distance of shadow casters and is half the side of the shadow view too:
    /// 60 units on 512 texels, about 0.12 units each.
    /// </summary>
    const float Hour = 12.5f, ShadowReach = 30;

    [Measure("render/frame")]
    public static Result Village()
    {
        Screen.SetResolution(Width, Height, false);
        EngineHost.Start(new HostOptions { Hidden = true });
        using var village = new Village();
        village.ShowAt(Hour);
        var plain = Record(village.Eye);
        return Result.Compare(() =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                EngineHost.Step(0.01f);
                // Waits until the graphics card is done. Without it, mostly the handing over of
                // commands would be timed, on either side.
                GraphicsDevice.Gl.Finish();
            }
        }, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                // The same list each time, so the peer pays for neither culling nor sorting.
                Graphics.Execute(plain);
                RenderLoop.Present();
                GraphicsDevice.Gl.Finish();
            }
        }, Frames);
    }

    /// <summary>
    /// The eye's position and matrices are fixed in the list as they are now; a camera that moves
    /// later does not change it.
    /// </summary>
    static CommandList Record(Camera camera)
    {
        camera.TryGetCullingParameters(out var view);
        // Draw needs a mesh, so renderers without one are dropped. Kept as an array because the
        // shadows and the picture both go through it.
        var seen = new RenderContext().Cull(ref view).Renderers.Where(renderer => renderer.Mesh is not null).ToArray();
        var near = seen.Where(renderer => renderer.Shadows != ShadowCasting.Off && Vector3.Distance(renderer.Bounds.Center, camera.Transform.Position) < ShadowReach);
        var sun = RenderSettings.Sun!.Transform;
        RenderTexture shadows = Target(ShadowSize, ShadowSize), picture = Target(InnerWidth, InnerHeight);

        var list = CommandList.Get();
        list.SetRenderTarget(shadows);
        list.Clear(ClearFlag.All, Color.Black);
        // The view sits at the camera but is turned like the sun, so the shadow box is centred on
        // the eye. Its depth begins at -100 to include casters behind that point.
        list.SetViewProjection(Matrix4x4.Trs(camera.Transform.Position, sun.Rotation, Vector3.One).Inverse, Matrix4x4.Ortho(-ShadowReach, ShadowReach, -ShadowReach, ShadowReach, -100, 100));
        Draw(list, near, "Shadow");
        list.SetRenderTarget(picture);
        list.Clear(ClearFlag.All, Color.Black);
        list.SetViewProjection(camera.WorldToCamera, camera.Projection);
        Draw(list, seen, null);
        ZVegetationMgr.Instance.Draw(list, new NearPlants(), camera);
        // The dome is centred on the camera, and is left out when mesh or material is missing.
        if (ZSkyBoxPass.Instance is { SkyMesh: { } dome, SkyMaterial: { } sky })
            list.DrawMesh(dome, Matrix4x4.Trs(camera.Transform.Position, Quaternion.Identity, Vector3.One), sky, 0, 0);
        // The smaller picture becomes the source of the full-screen draw, which stretches it to
        // the size of the camera's target.
        list.SetGlobalTexture(ZShaderPropertyId.sourceTex, picture);
        list.SetRenderTarget(RenderTargetId.CameraTarget);
        list.DrawMesh(ZRenderingUtils.fullscreenMesh, Matrix4x4.Identity, ZUberRenderPass.Instance!.SerializedMaterials[0]!, 0, 0);
        return list;
    }

    /// <summary>What differs in its place only in one go.</summary>
    internal static void Draw(CommandList list, IEnumerable<Renderer> things, string? pass)
    {
        // A thing with two materials gives two draws, parts 0 and 1. Ten such things with the same
        // mesh and materials end as two groups of ten places, drawn in the order of their render
        // queues.
        foreach (var alike in things.SelectMany(thing => thing.Materials.ToArray().Select((material, part) => (thing, material: material!, part)))
            .GroupBy(draw => (draw.thing.Mesh, draw.material, draw.part)).OrderBy(group => group.Key.material.RenderQueue))
        {
            var places = new MeshPlaces();
            foreach (var draw in alike)
                places.Add(draw.thing.WorldMatrix, default);
            var (mesh, material, part) = alike.Key;
            // Without a name the first pass is used. A negative number means that the material has
            // no such pass, and the group is skipped.
            var number = pass is null ? 0 : material.FindPass(pass);
            if (number >= 0)
                list.DrawMeshes(mesh!, places, material, part, number);
        }
    }

    static RenderTexture Target(int width, int height) =>
        new(new RenderTextureDescriptor { Width = width, Height = height, Format = GraphicsFormat.R8G8B8A8_UNorm, DepthBits = 32 });
}
