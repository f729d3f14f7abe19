namespace VeltEngine;

/// <summary>Work that is done already; its operation still ends in a later frame.</summary>
sealed class EmptyJob(AsyncOperation operation) : LoadJob(operation)
{
    protected override void Prepare() { }

    public override bool Integrate() => true;
}
