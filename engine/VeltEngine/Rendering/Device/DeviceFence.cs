using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Tells when the device has done with memory that is written anew again and again.</summary>
struct DeviceFence
{
    nint sync;
    int picture;

    /// <summary>All that has been drawn until now may still read the memory.</summary>
    public void Set()
    {
        // The picture before this one may not have been shown yet.
        if (GraphicsDevice.DrawsWithProcessor)
            picture = FrameTarget.Shown + 2;
        else
            sync = GraphicsDevice.Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
    }

    /// <summary>Returns at once if it was never set.</summary>
    public void Wait()
    {
        var gl = GraphicsDevice.Gl;
        // A processor has drawn whatever it has shown; asking it for a fence would stop the game until then.
        if (picture > FrameTarget.Shown)
            gl.Finish();
        picture = 0;
        if (sync == 0)
            return;
        while (gl.ClientWaitSync(sync, SyncObjectMask.Bit, 1_000_000_000) == GLEnum.TimeoutExpired) { }
        gl.DeleteSync(sync);
        sync = 0;
    }
}
