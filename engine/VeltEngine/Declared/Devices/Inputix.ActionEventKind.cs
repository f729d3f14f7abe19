/*
 * Separates button edges from axis changes, both in events and when registering callbacks.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public enum ActionEventKind { ButtonPressed, ButtonReleased, AxisChanged }
