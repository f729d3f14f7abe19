/*
 * Maskable graphic that refers to a media player; null means none.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public sealed class MediaDisplay : MaskableGraphic { public MediaPlayer? Player { get; set; } }
