using Cutscene;
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrEmoteInfoComponent : IDisposable
{
    public int EmoteId;
    public float LastInterval;
    public bool IsBlinkEyeTimeOffset;
    public bool DialogMode;
    public double StartTime;
    public float PersistTime;
    public bool IsFixed;

    public ActorFaceSequenceSource? CurData;
    public int CurIndex;
    public bool CurReplaceTexture;
    public float BlinkEyeTimeOffset;
    public ZDictionary<EAnimHeadLayerBase, int>? PlayingClipIdx;
    public ZDictionary<EAnimHeadLayerBase, int>? TryPlayClipIdx;
    public ActorMouthType LastActorMouthType;

    public void Dispose()
    {
        ZDictionary<EAnimHeadLayerBase, int>.Return(ref PlayingClipIdx);
        ZDictionary<EAnimHeadLayerBase, int>.Return(ref TryPlayClipIdx);
        this = default;
    }
}
