/*
 * Behaviour with alpha, interaction and raycast settings for a group, plus a switch to ignore
 * parent groups.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public sealed class CanvasGroup : Behaviour { public float Alpha { get; set; } public bool Interactable { get; set; } public bool BlocksRaycasts { get; set; } public bool IgnoreParentGroups { get; set; } }
