/*
 * Reports three kinds of silent mistake as compiler warnings, by looking at Roslyn operations
 * instead of raw syntax. Initialize registers one callback for null tests, one for expression
 * statements and one for bodies, and each decides from the single operation it is given. Nothing
 * is remembered between calls. Engine and task types are recognised by their name and innermost
 * namespace, so the analyser needs no reference to the engine, but renaming those types or
 * namespaces silences the rules.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analysers;

/// <summary>
/// The three mistakes that game code makes silently: a destroyed thing taken for alive, a task dropped, <c>async void</c>.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class GameCodeAnalyser : DiagnosticAnalyzer
{
    /// <summary>
    /// The tested expression fills {0} at each place: for _door?.Open() the advice reads "write
    /// _door.Alive()".
    /// </summary>
    private static readonly DiagnosticDescriptor MayBeDestroyed =
        Rule("GAME001", "'{0}' may be destroyed, which ?., ?? and patterns don't see: write {0}.Alive(), or compare with == null");

    private static readonly DiagnosticDescriptor DroppedTask =
        Rule("GAME002", "A failure of this task would be lost: await it, or end it in .Forget()");

    private static readonly DiagnosticDescriptor AsyncVoid =
        Rule("GAME003", "'{0}' is async void: return a Task, and .Forget() it where nobody waits");

    /// <summary>
    /// Roslyn accepts reports only for descriptors listed here, so a new rule must be added to this
    /// array too.
    /// </summary>
    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics =>
        ImmutableArray.Create(MayBeDestroyed, DroppedTask, AsyncVoid);

    public override void Initialize(AnalysisContext context)
    {
        // Callbacks may now run at the same time on several threads, so they must not share state
        // that changes.
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterOperationAction(
            CheckNullTest, OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.CoalesceAssignment, OperationKind.IsPattern);
        context.RegisterOperationAction(CheckStatement, OperationKind.ExpressionStatement);
        context.RegisterOperationAction(CheckBody, OperationKind.MethodBody, OperationKind.AnonymousFunction, OperationKind.LocalFunction);
    }

    private static DiagnosticDescriptor Rule(string id, string message) =>
        new(id, id, message, "Game", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    private static void CheckNullTest(OperationAnalysisContext context)
    {
        var tested = context.Operation switch
        {
            IConditionalAccessOperation access => access.Operation,
            ICoalesceOperation coalesce => coalesce.Value,
            ICoalesceAssignmentOperation assignment => assignment.Target,
            IIsPatternOperation pattern => pattern.Value,
            _ => null,
        };

        // Only what is stored can outlive its object. Methods and static properties answer with what is alive now.
        var isStored = tested is IFieldReferenceOperation or IPropertyReferenceOperation { Property.IsStatic: false }
            or IArrayElementReferenceOperation;
        // An operation without a tested value gives null, which is not stored, so nothing is
        // reported.
        if (isStored && CanBeDestroyed(tested?.Type))
        {
            context.ReportDiagnostic(Diagnostic.Create(MayBeDestroyed, tested?.Syntax.GetLocation(), tested?.Syntax));
        }
    }

    private static void CheckStatement(OperationAnalysisContext context)
    {
        // Looks through one wrapper to the call inside: x?.RunAsync() gives the part after the
        // question mark, and _ = RunAsync() gives the right side. An awaited call stays an await
        // operation and so passes the test below.
        var value = ((IExpressionStatementOperation)context.Operation).Operation switch
        {
            IConditionalAccessOperation access => access.WhenNotNull,
            ISimpleAssignmentOperation { Target: IDiscardOperation } discard => discard.Value,
            var other => other,
        };

        // The name carries no type arguments, so Task<int> matches as well as Task.
        if (value is IInvocationOperation { Type: { Name: "Task" or "ValueTask", ContainingNamespace.Name: "Tasks" } })
        {
            context.ReportDiagnostic(Diagnostic.Create(DroppedTask, value.Syntax.GetLocation()));
        }
    }

    private static void CheckBody(OperationAnalysisContext context)
    {
        // For a lambda or local function the containing symbol is the member around it, so the
        // symbol is taken from the operation itself. Otherwise an async void lambda would be
        // judged by its outer method.
        var method = context.Operation switch
        {
            IAnonymousFunctionOperation lambda => lambda.Symbol,
            ILocalFunctionOperation local => local.Symbol,
            _ => context.ContainingSymbol as IMethodSymbol,
        };

        if (method is { IsAsync: true, ReturnsVoid: true })
        {
            context.ReportDiagnostic(Diagnostic.Create(AsyncVoid, method.Locations[0], method.Name));
        }
    }

    /// <summary>
    /// Climbs the base types until one matches or none is left. With Door : Component, Door fails
    /// and its base matches on the second step. An interface has no base type, so it answers false.
    /// </summary>
    private static bool CanBeDestroyed(ITypeSymbol? type) =>
        type is not null
            && (type is { Name: "Component" or "SceneObject", ContainingNamespace.Name: "Objects" } || CanBeDestroyed(type.BaseType));
}
