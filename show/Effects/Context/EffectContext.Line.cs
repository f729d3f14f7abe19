using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>For lines from their owner to targets.</summary>
    public sealed class LineRendererDataComp : IObjPooled
    {
        public const int MAX_LINE_COUNT = 50;

        /// <summary>Seconds in which it grows to its end.</summary>
        public float LineTime;
        public float LineLength, LineRadius, LineAlpha;
        /// <summary>End points look for their bones once more.</summary>
        public bool Rebind;
        public ZList<Vector3>? LinePoints;
        public ZList<EndPointInfo>? EndPointInfoList;
        public Vector3 LastTargetPosition, LastStartPosition, ControlOffset;
        public string? DefaultAddr;
        ZDictionary<(float Lower, float Upper), LineLengthConfig>? lineLengthConfigDict_;
        int lineCount_;

        LineRendererDataComp() => Reset();

        /// <summary>How it looks by its length: above the lower bound, up to the upper one.</summary>
        public ZDictionary<(float Lower, float Upper), LineLengthConfig>? LineLengthConfigDict { get => lineLengthConfigDict_; set => lineLengthConfigDict_ = value; }

        public ZDictionary<(float Lower, float Upper), LineLengthConfig> GetOrCreateLineLengthConfigDict =>
            lineLengthConfigDict_ ??= ZDictionary<(float Lower, float Upper), LineLengthConfig>.Rent();

        /// <summary>Pieces of the line.</summary>
        public int Count { get => lineCount_; set => lineCount_ = Math.Clamp(value, 2, MAX_LINE_COUNT); }

        public void OnRent() => (LinePoints, EndPointInfoList) = (ZList<Vector3>.Rent(), ZList<EndPointInfo>.Rent(8, true));

        public void OnRecycle()
        {
            ZList<Vector3>.Return(ref LinePoints);
            ZList<EndPointInfo>.Return(ref EndPointInfoList);
            ZDictionary<(float Lower, float Upper), LineLengthConfig>.Return(ref lineLengthConfigDict_);
            Reset();
        }

        public void Recycle() => ZObjectPool<LineRendererDataComp>.Shared.Recycle(this);

        void Reset()
        {
            (LineTime, LineLength, LineRadius, LineAlpha, Rebind, lineCount_) = (0, 0, 0, 1, false, 2);
            (LastTargetPosition, LastStartPosition, ControlOffset, DefaultAddr) = (default, default, default, null);
        }
    }

    /// <summary>One end of a line.</summary>
    public sealed class EndPointInfo : IObjPooled
    {
        BoneTransformBinder endTransformBinder_;
        Vector3 endPos_;
        public Vector3 Offset;
        public long TargetUUid, EndEffectUid;
        public string? BindTrans = "";

        public ref BoneTransformBinder BoneTransformBinder => ref endTransformBinder_;

        /// <summary>Where the bone is, or the place that was set while there is none.</summary>
        public Vector3 EndPos { get => endTransformBinder_.TryGetPosition(out var bone) ? bone : endPos_; set => endPos_ = value; }
        public bool PosUpdated => endTransformBinder_.TryGetPosition(out _);

        public void OnRent() { }

        public void OnRecycle()
        {
            endTransformBinder_.Unbind();
            (endPos_, Offset, TargetUUid, EndEffectUid, BindTrans) = (default, default, 0, 0, "");
        }

        public void Recycle() => ZObjectPool<EndPointInfo>.Shared.Recycle(this);
    }

    /// <summary>There from its first use on.</summary>
    public LineRendererDataComp LineRendererData => lineRendererDataComp_ ??= Take<LineRendererDataComp>();
}
