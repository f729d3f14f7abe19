using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<InteractionComponent>]
[AddPureComponent<AttrObjStateComponent>]
[AddPureComponent<AttrObjShowStateComponent>]
public sealed partial class DropItemEnt__Storage : ZEntityPureComponentStorageBase;
