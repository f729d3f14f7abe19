/*
 * Times a standing scene in which ZShadowCachePass is the only active pass, against one recorded
 * list of shadow draws that is executed again for each frame. Stand starts the engine, shows the
 * village, lets thirty frames pass and only then calls Record, which takes the sun and the
 * renderers as they are at that moment. Both sides present 100 frames per run.
 */
using Halvor.Rendering;
using Landscapes;
using VeltEngine;

namespace Benchmarks;

/// <summary>The kept shadows round somebody who stands still. The peer draws what stands in the innermost square in every frame, as a list of commands that was made once.</summary>
static class ShadowLayers
{
    const int Frames = 100, Side = 512, FirstFrames = 30;
    const float Radius = 16;

    [Measure("render/shadow-layers")]
    public static Result Stand()
    {
        Screen.SetResolution(320, 180, false);
        EngineHost.Start(new HostOptions { Hidden = true });
        using var village = new Village();
        village.ShowAt(12.5f);
        foreach (var pass in Village.Passes)
            pass.runtimeActive = pass is ZShadowCachePass;
        for (var frame = 0; frame < FirstFrames; frame++)
            EngineHost.Step(0.001f);
        var plain = Record(village.Eye.Transform.Position);
        return Result.Compare(() =>
        {
            for (var frame = 0; frame < Frames; frame++)
                EngineHost.Step(0.001f);
            // Waits until the graphics commands are done, so that their time falls within the
            // measured run. The peer does the same.
            GraphicsDevice.Gl.Finish();
        }, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                Graphics.Execute(plain);
                RenderLoop.Present();
                // Else only ours would wait for the window.
                FrameTarget.Show();
            }
            GraphicsDevice.Gl.Finish();
        }, Frames);
    }

    static CommandList Record(Vector3 middle)
    {
        var map = new RenderTexture(new() { Width = Side, Height = Side, DepthBits = 16 });
        map.Create();
        var list = CommandList.Get();
        list.SetRenderTarget(map);
        list.Clear(ClearFlag.Depth, default);
        // Looks along the sun at a square of 32 by 32 around middle, which gives 16 texels per
        // unit. The depth range reaches to both sides of middle, so that things between it and the
        // sun are drawn too.
        list.SetViewProjection(Matrix4x4.Trs(middle, RenderSettings.Sun!.Transform.Rotation, Vector3.One).Inverse, Matrix4x4.Ortho(-Radius, Radius, -Radius, Radius, -1000, 1000));
        // Takes a renderer if the sphere around its bounds reaches the sphere around middle: with
        // extents of length 5, its centre may be just under 21 away.
        Frame.Draw(list, VeltObject.FindAll<MeshRenderer>().Where(each => each is { Shadows: not ShadowCasting.Off, Mesh: not null } && Vector3.Distance(each.Bounds.Center, middle) < Radius + each.Bounds.Extents.Length), "Shadow");
        return list;
    }
}
