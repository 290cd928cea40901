using System.Runtime.InteropServices;

namespace Engine.Hosting;

/// <summary>
/// Stands between the callers of GL's draw functions and the driver, since Skia tells nobody how often it draws.
/// Native code calls it without any context, so its state belongs to the process, as the driver's entry points do.
/// </summary>
internal static unsafe class DrawCounter
{
    // Named by the number of arguments. All are integers or pointers, which every 64-bit convention passes in slots of one size.
    private static nint _arrays3, _elements4, _arraysInstanced4, _elementsInstanced5, _baseVertex5, _range6;
    private static nint _arraysBaseInstance5, _elementsBaseInstance7, _arraysIndirect4, _elementsIndirect5;

    /// <summary>
    /// It is never set back, so the draws of one frame are the difference of two readings: 1200
    /// before and 1250 after make 50. A multi-draw adds one, however many draws its buffer holds.
    /// </summary>
    public static long Total { get; private set; }

    /// <summary>The address to call for a GL function: a counting stand-in where it draws, else the driver's own.</summary>
    public static nint Wrap(string name, nint driver) => driver == 0 ? 0 : name switch
    {
        "glDrawArrays" => Keep(ref _arrays3, driver, (delegate* unmanaged<nint, nint, nint, void>)&Arrays),
        "glDrawElements" => Keep(ref _elements4, driver, (delegate* unmanaged<nint, nint, nint, nint, void>)&Elements),
        "glDrawArraysInstanced" => Keep(ref _arraysInstanced4, driver, (delegate* unmanaged<nint, nint, nint, nint, void>)&ArraysInstanced),
        "glMultiDrawArraysIndirect" =>
            Keep(ref _arraysIndirect4, driver, (delegate* unmanaged<nint, nint, nint, nint, void>)&ArraysIndirect),
        "glDrawElementsInstanced" =>
            Keep(ref _elementsInstanced5, driver, (delegate* unmanaged<nint, nint, nint, nint, nint, void>)&ElementsInstanced),
        "glDrawElementsBaseVertex" => Keep(ref _baseVertex5, driver, (delegate* unmanaged<nint, nint, nint, nint, nint, void>)&BaseVertex),
        "glDrawArraysInstancedBaseInstance" =>
            Keep(ref _arraysBaseInstance5, driver, (delegate* unmanaged<nint, nint, nint, nint, nint, void>)&ArraysBaseInstance),
        "glMultiDrawElementsIndirect" =>
            Keep(ref _elementsIndirect5, driver, (delegate* unmanaged<nint, nint, nint, nint, nint, void>)&ElementsIndirect),
        "glDrawRangeElements" => Keep(ref _range6, driver, (delegate* unmanaged<nint, nint, nint, nint, nint, nint, void>)&Range),
        "glDrawElementsInstancedBaseVertexBaseInstance" =>
            Keep(
                ref _elementsBaseInstance7,
                driver,
                (delegate* unmanaged<nint, nint, nint, nint, nint, nint, nint, void>)&ElementsBaseInstance),
        _ => driver,
    };

    private static nint Keep(ref nint slot, nint driver, void* standIn)
    {
        slot = driver;
        return (nint)standIn;
    }

    private static nint Count(nint driver)
    {
        Total++;
        return driver;
    }

    /// <summary>
    /// Managed code can't call such a method, only native code through the pointer from Wrap.
    /// Arguments must be passed on unread: a 32-bit count leaves the upper half of its slot
    /// undefined.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void Arrays(nint a, nint b, nint c) => ((delegate* unmanaged<nint, nint, nint, void>)Count(_arrays3))(a, b, c);

    [UnmanagedCallersOnly]
    private static void Elements(nint a, nint b, nint c, nint d) => Call(_elements4, a, b, c, d);

    [UnmanagedCallersOnly]
    private static void ArraysInstanced(nint a, nint b, nint c, nint d) => Call(_arraysInstanced4, a, b, c, d);

    [UnmanagedCallersOnly]
    private static void ArraysIndirect(nint a, nint b, nint c, nint d) => Call(_arraysIndirect4, a, b, c, d);

    [UnmanagedCallersOnly]
    private static void ElementsInstanced(nint a, nint b, nint c, nint d, nint e) => Call(_elementsInstanced5, a, b, c, d, e);

    [UnmanagedCallersOnly]
    private static void BaseVertex(nint a, nint b, nint c, nint d, nint e) => Call(_baseVertex5, a, b, c, d, e);

    [UnmanagedCallersOnly]
    private static void ArraysBaseInstance(nint a, nint b, nint c, nint d, nint e) => Call(_arraysBaseInstance5, a, b, c, d, e);

    [UnmanagedCallersOnly]
    private static void ElementsIndirect(nint a, nint b, nint c, nint d, nint e) => Call(_elementsIndirect5, a, b, c, d, e);

    [UnmanagedCallersOnly]
    private static void Range(nint a, nint b, nint c, nint d, nint e, nint f) =>
        ((delegate* unmanaged<nint, nint, nint, nint, nint, nint, void>)Count(_range6))(a, b, c, d, e, f);

    [UnmanagedCallersOnly]
    private static void ElementsBaseInstance(nint a, nint b, nint c, nint d, nint e, nint f, nint g) =>
        ((delegate* unmanaged<nint, nint, nint, nint, nint, nint, nint, void>)Count(_elementsBaseInstance7))(a, b, c, d, e, f, g);

    private static void Call(nint driver, nint a, nint b, nint c, nint d) =>
        ((delegate* unmanaged<nint, nint, nint, nint, void>)Count(driver))(a, b, c, d);

    /// <summary>
    /// 64-bit Windows passes the fifth argument on the stack, so the pointer type must name all
    /// five or the driver would read garbage there.
    /// </summary>
    private static void Call(nint driver, nint a, nint b, nint c, nint d, nint e) =>
        ((delegate* unmanaged<nint, nint, nint, nint, nint, void>)Count(driver))(a, b, c, d, e);
}
