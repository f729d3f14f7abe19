using VeltEngine;

namespace Halvor;

/// <summary>How editors show the layers of a scene.</summary>
public sealed class HyltLayerEditorData : DataAsset
{
    public const string AssetPath = "Assets/Art/scene/scene_setting/LayerDebugSetting.asset";
    public const int LAYER_MASK_MAX = 32;

    public Color[] colors = new Color[LAYER_MASK_MAX];
    public bool[] visibles = new bool[LAYER_MASK_MAX];
}
