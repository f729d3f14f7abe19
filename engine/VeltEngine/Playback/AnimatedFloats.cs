namespace VeltEngine.Playback;

/// <summary>Reads numbers that the playing clips give a course; 0 where they have none.</summary>
public sealed class AnimatedFloats : IDisposable
{
    AnimatedNumber[] numbers;

    public AnimatedFloats(AnimPlayer p, params string[] names) => numbers = Array.ConvertAll(names, p.Animator.Skeleton.NumberOf);

    public float this[int i] => i < numbers.Length ? numbers[i].Value : 0;

    public void Dispose() => numbers = [];
}
