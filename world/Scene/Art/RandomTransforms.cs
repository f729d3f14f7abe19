/*
 * Moves and turns the listed transforms, with a copy of both settings for each entry. OnEnable
 * rents the two lists, DataListReset fills them, Update applies them by index, and OnDisable
 * returns them. Progress is kept in the copies, so a change to randomTranslateData or
 * randomRotateData shows after the next DataListReset.
 */
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets things tremble, float or sway: each moves and turns in steps of chance.</summary>
public sealed class RandomTransforms : VeltBehaviour
{
    const float Shortest = 1e-5f;

    [SerializeField] List<Transform?> transforms_ = [];
    public RandomTranslateData randomTranslateData = new();
    public RandomRotateData randomRotateData = new();
    public bool stop_, translateEnable_ = true, rotateEnable_ = true;
    /// <summary>Else somebody has to call <see cref="DataListReset"/>.</summary>
    public bool startsByItself;

    ZList<RandomTranslateData>? translateDataList_;
    ZList<RandomRotateData>? rotateDataList_;

    public List<Transform?> Things => transforms_;

    /// <summary>Whether each thing has its steps.</summary>
    public bool EnableStop() => translateDataList_?.Count == transforms_.Count && rotateDataList_?.Count == transforms_.Count;

    /// <summary>Begins, or begins anew.</summary>
    public void DataListReset()
    {
        // Does nothing before OnEnable has rented the lists. Past this point an earlier stop_ is
        // lifted as well.
        if (translateDataList_ is not { } moves || rotateDataList_ is not { } turns)
            return;
        stop_ = false;
        moves.Clear();
        turns.Clear();
        for (var i = 0; i < transforms_.Count; i++)
        {
            moves.Add(randomTranslateData.Copy());
            turns.Add(randomRotateData.Copy());
        }
    }

    /// <summary>
    /// Turns the vector by an angle drawn separately for each axis and gives the result a length of
    /// 1. With both limits zero the direction stays as it was.
    /// </summary>
    public static Vector3 GetRandomDir(Vector3 vMin, Vector3 vMax, Vector3 currentVector)
    {
        var angles = new Vector3(EngineRandom.Range(vMin.X, vMax.X), EngineRandom.Range(vMin.Y, vMax.Y), EngineRandom.Range(vMin.Z, vMax.Z));
        return Direction(Quaternion.Euler(angles.X, angles.Y, angles.Z) * currentVector);
    }

    public static Vector3 GetSphereRandomPosition(Vector3 position, float radius) => position + InsideSphere() * radius;

    /// <summary>
    /// A vector of almost no length has no direction; it gives zero instead of a division by nearly
    /// 0.
    /// </summary>
    internal static Vector3 Direction(Vector3 of) => of.Length > Shortest ? of / of.Length : default;

    protected override void OnEnable()
    {
        (translateDataList_, rotateDataList_) = (ZList<RandomTranslateData>.Rent(8, true), ZList<RandomRotateData>.Rent(8, true));
        if (startsByItself)
            DataListReset();
    }

    protected override void Update()
    {
        if (stop_)
            return;
        // While a switch is off its steps stand still, because their time runs on in Apply alone;
        // switched on again, they continue where they were.
        if (translateEnable_)
            Apply(translateDataList_!);
        if (rotateEnable_)
            Apply(rotateDataList_!);
    }

    protected override void OnDisable()
    {
        ZList.Return(ref translateDataList_);
        ZList.Return(ref rotateDataList_);
    }

    static Vector3 InsideSphere()
    {
        // Draws from a cube and repeats until the point lies in the ball, which spreads the points
        // evenly: (0.5, 0.5, 0.5) has 0.75 and is taken, (0.9, 0.9, 0) has 1.62 and is drawn
        // again. That takes about two draws on average.
        while (true)
            if (new Vector3(EngineRandom.Range(-1f, 1f), EngineRandom.Range(-1f, 1f), EngineRandom.Range(-1f, 1f)) is { SquaredLength: <= 1 } inside)
                return inside;
    }

    void Apply<T>(ZList<T> steps) where T : RandomData
    {
        // Steps and things belong together by index. Three steps for five things move the first
        // three; three steps for two things move none until DataListReset. An empty entry is
        // skipped but keeps its index.
        for (var i = 0; i < steps.Count && steps.Count <= transforms_.Count; i++)
            if (transforms_[i] is { } thing && thing)
                steps[i].Apply(thing, Time.DeltaTime);
    }
}
