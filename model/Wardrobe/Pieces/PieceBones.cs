namespace Orvex.ZGame;

/// <summary>The bones of whatever hangs at a place: who follows one finds it again on what comes there next.</summary>
sealed class PieceBones(Func<ZModelScenodeBase?> piece) : IBindBoneTransformTarget
{
    public bool TryBindTransform(string? name, ref BoneTransformBinder binder)
    {
        var isBound = piece()?.TryBindTransform(name, ref binder) == true;
        binder.SetBindTarget(this, name);
        return isBound;
    }

    public void UnBindTransform(string? boneName, ref BoneTransformBinder binder)
    {
        binder.BindInfo?.Remove(ref binder);
        binder.Clear();
    }
}
