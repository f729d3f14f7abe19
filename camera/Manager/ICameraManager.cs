using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>For those who show something of their own for a while.</summary>
public interface ICameraManager
{
    void OpenCullingMask(int showLayer, CameraManager.ECameraCullingType cullingType);
    void CloseCullingMask(int closeLayer, CameraManager.ECameraCullingType cullingType);

    /// <summary>Opens a state with templates, or closes it and runs them for the walking player.</summary>
    void CameraInvoke(ECameraState state, bool isOpen, int[]? ids = null, bool isForce = false);

    /// <inheritdoc cref="CameraInvoke(ECameraState, bool, int[], bool)"/>
    void CameraInvoke(int state, bool isOpen, int[]? ids = null, bool isForce = false);
}
