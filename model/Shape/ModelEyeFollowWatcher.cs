using Orvex.ZAnim;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Where the pupils are.</summary>
public sealed class ModelEyeFollowWatcher() : ModelEyeWatcher(EModelAnimHeadPinchEyeFollow, EAnimHeadLayerAdj.AdjEILayer);
