/*
 * Holds the loaded state template of a crowd part and puts it on that part. Find remembers the
 * part's id, which Detach later uses to take an old template off; an id of 0 means there is no
 * part.
 */
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <inheritdoc/>
sealed class CrowdMountTemplate : MountTemplate
{
    readonly HeldStates template = new();
    uint part;

    public override async VeltTask<HeldLoad> Load(string? address, bool dropMissing)
    {
        var loaded = await template.Load(address, true, Detach);
        // Dropping the old template is reported as a change, so that RefreshAnimTpl sets the part
        // up again.
        if (loaded != HeldLoad.Missing || !dropMissing || template.Value == default)
            return loaded;
        Release();
        return HeldLoad.Changed;
    }

    public override void Release() => template.Release(Detach);

    public override IAnimController? Find(ZModelScenodeBase? body, EModelLod lod)
    {
        part = (body as ECSZModelScenode)?.ECSUid ?? 0;
        if (part == 0)
            return null;
        if (template.Value != default)
            ECSModelResourceManager.AddStateTemplate(part, template.Value, false);
        return ECSAnimController.Rent(part);
    }

    /// <summary>What was taken off has nothing any more.</summary>
    void Detach(Hash128 old)
    {
        if (part != 0)
            ECSModelResourceManager.RemoveStateTemplate(part, old);
    }
}
