/*
 * Callback shapes for timers, with none to four values, which the Schedule overloads accept and
 * later call.
 */
namespace DAraz.Timer;

public delegate void ZTimerCallback0();

public delegate void ZTimerCallback1<in T>(T t);

public delegate void ZTimerCallback2<in T1, in T2>(T1 t1, T2 t2);

public delegate void ZTimerCallback3<in T1, in T2, in T3>(T1 t1, T2 t2, T3 t3);

public delegate void ZTimerCallback4<in T1, in T2, in T3, in T4>(T1 t1, T2 t2, T3 t3, T4 t4);
