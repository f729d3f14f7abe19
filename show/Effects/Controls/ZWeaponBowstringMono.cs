/*
 * Draws a bowstring through a row of points and moves the second of them. Start finds the line and
 * notes the resting place. While drawn, LateUpdate asks the function given to SetSyncPosition for
 * a place; Reset drops that function and starts the spring back. Enabling and disabling both put
 * the string at rest.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The string of a bow: its middle follows whoever draws it, and springs back.</summary>
public sealed class ZWeaponBowstringMono : VeltBehaviour
{
    const int index_ = 1, Fewest = 3;
    /// <summary>
    /// Near and Nowhere are compared with squared lengths, so Near means a distance of 0.01.
    /// </summary>
    const float Near = 1e-4f, Nowhere = 1e-10f, StepsPerSecond = 30, LeftOfStep = 1 - 0.618f;

    [SerializeField] Transform[] linePoints_ = [];
    LineRenderer? lineRenderer_;
    /// <summary>
    /// Both are local positions; the current one is where the point was after the last LateUpdate.
    /// </summary>
    Vector3 originPosition_, currentPosition_;
    bool isRecover_;
    Func<Vector3>? funcPosition_;

    /// <param name="position">zero for none just now</param>
    public void SetSyncPosition(Func<Vector3> position) => funcPosition_ = position;

    /// <summary>Lets go.</summary>
    public void Reset()
    {
        if (lineRenderer_ is null)
            return;
        // Starts the spring back from the place last drawn.
        linePoints_[index_].LocalPosition = currentPosition_;
        (funcPosition_, isRecover_) = (null, true);
    }

    protected override void Start()
    {
        if (GetComponent<LineRenderer>() is not { } line)
            ZDebug.LogError("ZWeaponBowstringMono needs a LineRenderer: {0}", Name);
        else if (linePoints_.Length < Fewest)
            ZDebug.LogError("ZWeaponLineRender needs at least 3 points to render a line");
        else
        {
            (lineRenderer_, line.PositionCount) = (line, linePoints_.Length);
            originPosition_ = currentPosition_ = linePoints_[index_].LocalPosition;
        }
    }

    protected override void OnEnable() => Rest();
    protected override void OnDisable() => Rest();

    protected override void LateUpdate()
    {
        if (lineRenderer_ is not { } line)
            return;
        // The spring back goes first: a function set meanwhile is asked only once it has ended.
        if (isRecover_)
            SpringBack();
        else if (funcPosition_?.Invoke() is { } place && place.SquaredLength >= Nowhere)
            linePoints_[index_].LocalPosition = Transform.InverseTransformPoint(place);
        for (var i = 0; i < linePoints_.Length; i++)
            line.SetPosition(i, linePoints_[i].LocalPosition);
        currentPosition_ = linePoints_[index_].LocalPosition;
    }

    /// <summary>As fast at any frame rate.</summary>
    void SpringBack()
    {
        // At 30 frames a second 0.382 of the distance is left after each frame. At 60 it is about
        // 0.618, and two such frames again leave 0.382.
        currentPosition_ = Vector3.Lerp(originPosition_, currentPosition_, MathF.Pow(LeftOfStep, Time.DeltaTime * StepsPerSecond));
        // The blend alone would only come nearer and nearer, so the last bit is jumped and the
        // recovery ends.
        if ((currentPosition_ - originPosition_).SquaredLength < Near)
            (currentPosition_, isRecover_) = (originPosition_, false);
        linePoints_[index_].LocalPosition = currentPosition_;
    }

    void Rest()
    {
        (funcPosition_, isRecover_) = (null, false);
        // Until Start has accepted the line there is no resting place to return to.
        if (lineRenderer_ is not { } line)
            return;
        linePoints_[index_].LocalPosition = currentPosition_ = originPosition_;
        line.SetPosition(index_, originPosition_);
    }
}
