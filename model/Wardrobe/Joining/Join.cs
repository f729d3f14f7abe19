using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Makes one thing out of parts.</summary>
abstract class Join<T> : IDisposable where T : SharedResult
{
    public abstract VeltTask Load(LoadTurn turn);

    /// <summary>Takes over of what was loaded what it uses as it is.</summary>
    /// <returns>null when there is nothing to join</returns>
    public abstract T? Make();

    /// <summary>Lets go of the parts.</summary>
    public abstract void Dispose();
}
