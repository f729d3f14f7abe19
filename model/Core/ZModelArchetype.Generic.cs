/*
 * Ties one archetype to one model class and registers it, so TModel alone finds it.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public sealed class ZModelArchetype<TModel> : ZModelArchetype, IPureArchetype<TModel> where TModel : ZModel
{
    internal ZModelArchetype()
    {
        PureComponentStorageType = StorageTypeOf(typeof(TModel));
        ZPureArchetypeRegistry<TModel>.SetArchetype(this);
    }
}
