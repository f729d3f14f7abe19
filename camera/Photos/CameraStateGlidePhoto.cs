using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Takes photos of somebody who glides, until it is sent away.</summary>
public sealed class CameraStateGlidePhoto() : CameraStateGliding(ECameraState.GlidePhoto);
