using Orvex.ZAnim;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>How large the pupils are.</summary>
public sealed class ModelEyeSizeWatcher() : ModelEyeWatcher(EModelAnimHeadPinchEyeSize, EAnimHeadLayerAdj.AdjEyeSizeLayer);
