using Orvex.ZAnim;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Where the lights in the eyes are.</summary>
public sealed class ModelEyeHighFollowWatcher() : ModelEyeWatcher(EModelAnimHeadPinchEyeHighFollow, EAnimHeadLayerAdj.AdjEHLayer);
