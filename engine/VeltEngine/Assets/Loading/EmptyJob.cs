namespace VeltEngine;

/// <summary>Work that is done already; its operation still ends in a later frame.</summary>
sealed class EmptyJob(AsyncOperation operation) : LoadJob(operation)
{
    public override bool HasPreparation => false;

    public override bool Integrate() => true;
}
