using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZAdare;

/// <summary>For trials: while it is enabled, somebody speaks a recorded line, or only moves the lips for some seconds.</summary>
public sealed class ZLipSyncTest : VeltBehaviour
{
    [SerializeField] float fakeLipTime = 0;

    /// <summary>The lips of the line, and the event that plays it.</summary>
    [SerializeField] string bakedDataAddr = "";

    public float fakeLipScale = 1;
    public int lipEmotIndex;

    public ZEntity? Host { get; set; }

    protected override void OnEnable()
    {
        if (Host is not { } host)
            return;
        if (fakeLipTime > float.Epsilon)
            host.Model?.SetAttrLipData(fakeLipTime);
        else if (!string.IsNullOrEmpty(bakedDataAddr))
        {
            host.Model?.SetAttrLipData(0, bakedDataAddr);
            host.FireEvent(EEventLocalType.PlayAudio, AudioEventData.Get(bakedDataAddr, false));
        }
    }

    protected override void OnDisable() => Host?.Model?.SetAttrLipData();
}
