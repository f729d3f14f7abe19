namespace Halvor.Rendering;

/// <summary>The pictures over the screen, by the number of their type.</summary>
[Serializable]
public sealed class ZScreenEffectSetting
{
    public ZScreenEffectData?[] screenEffectDatas = [];
}
