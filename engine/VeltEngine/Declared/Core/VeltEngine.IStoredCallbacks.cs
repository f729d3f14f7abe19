/*
 * Contract giving an object one hook before storing and another after loading.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public interface IStoredCallbacks { void BeforeStore(); void AfterLoad(); }
