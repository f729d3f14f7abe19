/*
 * Style sheet asset with one static default shared across the program, possibly null.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Sdft;

public sealed class StyleSheet : DataAsset { public static StyleSheet? Default { get; set; } }
