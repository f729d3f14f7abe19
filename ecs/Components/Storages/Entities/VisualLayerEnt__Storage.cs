using Orvex.ZGame.AttrComponent;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<AttrServerStateObjectComponent>]
public sealed partial class VisualLayerEnt__Storage : ZPureComponentStorage;
