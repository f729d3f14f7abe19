/*
 * Carries one action change to callbacks registered through Player.AddDelegate.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public record struct ActionEvent(int Player, int Action, ActionEventKind Type, float Value);
