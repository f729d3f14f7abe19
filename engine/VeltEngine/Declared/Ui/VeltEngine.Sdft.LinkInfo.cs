/*
 * Describes one text link by id, text, first character and length.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Sdft;

public struct LinkInfo { public string Id, Text; public int FirstCharacter, Length; }
