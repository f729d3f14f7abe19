/*
 * Lists the choices for showing a scrollbar, with Permanent as the default value.
 */
namespace VeltEngine.UI;

public enum ScrollbarVisibility { Permanent = 0, AutoHide = 1, AutoHideAndExpandViewport = 2 }
