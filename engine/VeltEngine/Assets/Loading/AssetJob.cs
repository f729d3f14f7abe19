/*
 * Runs an AssetLoad as a job: Prepare reads and decodes, and Integrate takes one step a call until
 * none is left.
 */
namespace VeltEngine;

sealed class AssetJob(AssetOperation operation, AssetKey key, Type wanted) : LoadJob(operation)
{
    readonly AssetLoad load = new(key);

    protected override void Prepare() => load.Prepare();

    public override bool Integrate()
    {
        if (!load.Step())
            return false;
        // Stays null if the load failed or nothing fits the wanted type.
        operation.Asset = AssetDecoder.Fit(load.Result, wanted);
        return true;
    }
}
