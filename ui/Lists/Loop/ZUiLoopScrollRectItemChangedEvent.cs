/*
 * An event whose listeners get a ZLoopScrollRectItem; it adds nothing to ZVeltEvent.
 */
using Orvex.ZGame;

namespace Orvex.ZUi;

public sealed class ZUiLoopScrollRectItemChangedEvent : ZVeltEvent<ZLoopScrollRectItem>;
