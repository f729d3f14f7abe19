/*
 * Describes a callback that gets the added character and returns one.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public delegate char ValidateInput(string text, int index, char added);
