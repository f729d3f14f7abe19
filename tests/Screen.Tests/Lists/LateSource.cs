using Orvex.ZUi;
using VeltEngine;

namespace Screen.Tests.Lists;

/// <summary>Its cells come some frames after they were asked for, as they do when an asset has to be loaded.</summary>
sealed class LateSource(int frames) : ZLoopScrollTmpletSource
{
    public override async VeltTask<Scenode?> GetObject()
    {
        for (var i = 0; i < frames; i++)
            await VeltTask.Yield();
        return await base.GetObject();
    }
}
