/*
 * Sets points, widths, colours and material of the line renderers below this object. Awake
 * collects the lines and their widths; the setters store a value and call Refresh, which places
 * the points, sets the widths and bends the lines if a curve is wanted. With isHate_ set, OnEnable
 * also makes one material instance for the lines, OnDisable releases it, and Update lets its
 * colour glow.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Leads the lines of an effect: straight ahead, or through points.</summary>
public sealed class ZEffectLineCtrl : VeltBehaviour
{
    /// <summary>
    /// Decides which setter counts: SetLength is ignored for Point, and SetPointList for Length.
    /// </summary>
    public enum ELengthEnum { Length = 0, Point = 1 }

    static readonly Color rampEnd = new(6.702781f, 6.702781f, 6.702781f);

    [SerializeField] ELengthEnum lengthType_ = ELengthEnum.Length;
    [SerializeField] bool isCurve_ = false, isHate_ = false;
    /// <summary>How far each place is lifted, in lengths of the line.</summary>
    [SerializeField] KeyframeCurve? curve_ = null;
    /// <summary>
    /// Points along a bent line; below 2 the line is not bent.
    /// </summary>
    [SerializeField] int sampleCount_ = 50;
    [SerializeField] Material? material_ = null;
    [SerializeField] float starChangeTime_ = 0, lifeTime_ = 1;
    [SerializeField] Color originColor_ = Color.White;
    [SerializeField] List<Vector3> points_ = [];

    readonly List<LineRenderer> lines_ = [];
    /// <summary>
    /// Widths as found in Awake, with the same index as lines_.
    /// </summary>
    readonly List<(float Start, float End)> widths_ = [];
    readonly List<Vector3> samplePosList_ = [];
    /// <summary>
    /// Length and radius are kept here, so values set before the lines are known take effect at the
    /// next Refresh.
    /// </summary>
    float length_ = 1, radius_ = 1, originMaxRadius_, timeCount_;
    ZModelMaterial? ZModelMaterial_;
    bool isChange = true;

    public void SetLength(float length)
    {
        if (lengthType_ != ELengthEnum.Length)
            return;
        length_ = length;
        Refresh();
    }

    public void SetPointList(ZList<Vector3> pointList)
    {
        if (lengthType_ != ELengthEnum.Point)
            return;
        // Copied point by point, so the caller's list is not held on to.
        points_.Clear();
        foreach (var point in pointList)
            points_.Add(point);
        Refresh();
    }

    public void SetRadius(float radius)
    {
        radius_ = radius;
        Refresh();
    }

    public void SetLineColor(Color color)
    {
        foreach (var line in lines_)
            (line.StartColor, line.EndColor) = (color, color);
    }

    /// <summary>
    /// Does nothing without a material instance, which exists only while enabled with isHate_ and a
    /// material set.
    /// </summary>
    public void SetAlpha(float alpha) => ZModelMaterial_?.Mat.SetFloat(ZShaderParam.LineRendererAlpha, alpha);

    public void SetMaterialColor(Color color)
    {
        if (isHate_)
            ZModelMaterial_?.Mat.SetColor(ZShaderParam.MainColor, color);
    }

    public void ResetColorAndCount()
    {
        SetMaterialColor(originColor_);
        (timeCount_, isChange) = (0, true);
    }

    protected override void Awake()
    {
        GetComponentsInChildren(false, lines_);
        if (lines_.Count == 0)
        {
            ZDebug.LogError("Can not find LineRenderer in children of Scenode:{0}", Scenode);
            return;
        }
        foreach (var line in lines_)
        {
            widths_.Add((line.StartWidth, line.EndWidth));
            // Half of the greatest width among the lines, at either end.
            originMaxRadius_ = MathF.Max(originMaxRadius_, MathF.Max(line.StartWidth, line.EndWidth) * 0.5f);
        }
        if (originMaxRadius_ == 0)
            ZDebug.LogError("Max LineRenderer width is 0, Scenode:{0}", Scenode);
    }

    protected override void OnEnable()
    {
        load();
        Refresh();
    }

    protected override void OnDisable() => release();

    /// <summary>The colour glows up, again and again while the line changes.</summary>
    protected override void Update()
    {
        if (!isHate_)
            return;
        // With a start of 0.2 and a lifetime of 1, it waits 0.2 seconds and then blends from 20
        // per cent towards the end colour. After that isChange is cleared and no colour is written
        // until Refresh or ResetColorAndCount sets it again.
        if (timeCount_ < starChangeTime_)
            timeCount_ += Time.DeltaTime;
        else if (timeCount_ < lifeTime_ && isChange)
        {
            SetMaterialColor(Color.Lerp(originColor_, rampEnd, timeCount_ / lifeTime_));
            timeCount_ += Time.DeltaTime;
        }
        else
            (timeCount_, isChange) = (0, false);
    }

    void load()
    {
        if (!isHate_)
            return;
        // Gives up an earlier instance first, so that one at most is held.
        release();
        if (material_ is not { } material || !material)
            return;
        ZModelMaterial_ = ZModelMaterialMgr.Instance.InstanceMat(material);
        // The lines share the instance, so one change of colour or alpha reaches them together.
        foreach (var line in lines_)
            line.SharedMaterial = ZModelMaterial_.Mat;
    }

    void release() => ZModelMaterialMgr.Instance.ReleaseMat(ref ZModelMaterial_);

    void Refresh()
    {
        for (var i = 0; i < lines_.Count; i++)
        {
            var line = lines_[i];
            if (lengthType_ == ELengthEnum.Point)
                Place(line, points_);
            else
            {
                line.PositionCount = 2;
                // Two points, from the origin to length_ along Z.
                line.SetPosition(0, default);
                line.SetPosition(1, new Vector3(0, 0, length_));
            }
            // Reckoned from the recorded widths and not the present ones, so repeated calls do not
            // add up. Skipped when the greatest width is 0, which would divide by zero.
            if (originMaxRadius_ > 0)
                (line.StartWidth, line.EndWidth) = (radius_ / originMaxRadius_ * widths_[i].Start * 2, radius_ / originMaxRadius_ * widths_[i].End * 2);
        }
        isChange = true;
        // Comes after the placing above, because it takes its ends from the first line. Points
        // between them are replaced, and the other lines get the same bend.
        if (isCurve_ && sampleCount_ > 1 && lines_ is [{ PositionCount: > 1 } first, ..])
            Bend(first.GetPosition(0), first.GetPosition(first.PositionCount - 1));
    }

    void Bend(Vector3 start, Vector3 end)
    {
        var way = end - start;
        var length = way.Length;
        // Without a length there is no direction to turn by, so the points stay as placed.
        if (Mathf.Approximately(length, 0))
            return;
        // Upward as seen along the line, at right angles to it.
        var up = Quaternion.LookRotation(way, Vector3.Up) * Vector3.Up;
        samplePosList_.Clear();
        for (var i = 0; i < sampleCount_; i++)
        {
            // Five samples give 0, 0.25, 0.5, 0.75 and 1, so both ends are met.
            var part = i / (sampleCount_ - 1f);
            // A curve value of 0.1 lifts a line of length 10 by 1; without a curve it stays
            // straight.
            samplePosList_.Add(start + way * part + up * ((curve_?.Evaluate(part) ?? 0) * length));
        }
        foreach (var line in lines_)
            Place(line, samplePosList_);
    }

    static void Place(LineRenderer line, List<Vector3> points)
    {
        line.PositionCount = points.Count;
        // The span looks straight into the list's array, so the list must not change in size
        // during the call.
        line.SetPositions(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(points));
    }
}
