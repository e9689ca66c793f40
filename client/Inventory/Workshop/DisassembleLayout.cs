/*
 * Makes the windows of the two disassembling dialogs, one for the forecast and one for the yield.
 * Each Make builds its frame once, subscribes a local Refresh to the dialog's Changed event and
 * calls it straight away for the first filling. Refresh clears the resource lines and builds them
 * again from the dialog's present data. Both windows get their lines from the shared Line helper.
 */
using Engine.Painting;
using Engine.Widgets;
using QMResources;
using UI;
using static Engine.Widgets.Ui;

namespace Crafting;

internal static class DisassembleLayout
{
    private const int Width = 430, ResultWidth = 300, Card = 96, Icon = 26;
    private const float AlphaForZeroResource = .5f;

    public static WindowFrame Make(DisassembleForesightDialog dialog, ItemRenderer renderer)
    {
        var thing = new ItemCard(Card);
        RichLabel count;
        Stack lines;
        GameButton disassemble;
        var frame = Window("", Column(16,
            Row(18, thing, Column(6, Text("", TextStyle.Ink).As(out count), Column(4).As(out lines)))
                .On(Skin.Parchment, 24, 20).Wide(Width),
            Button(Say("disassemble.button.disassemble"), dialog.DisassembleRequest, ButtonStyle.Primary, "hammer-break").Single()
                .Named("disassemble.accept").At(Spot.Top).As(out disassemble)));
        dialog.Changed += Refresh;
        Refresh();
        return frame;

        void Refresh()
        {
            renderer.SetItem(thing, dialog.Item);
            frame.Title = Say("disassemble.header").Fill(Markup.Escape(dialog.Item.template.Name.TrimExt()));
            // Needs a known foresight and no request under way, so a second click cannot order the
            // same thing again while the first is running.
            disassemble.Enabled = dialog.Foresight != null && !dialog.Busy.IsBusy;
            lines.Widgets.Clear();
            count.Text = "";
            // The lines and the count were emptied above, so while the foresight is unknown the
            // window shows the thing alone.
            if (dialog.Foresight is not { TotalResCount: var total, ResIds: var resources }) return;
            count.Text = Say("disassemble.result").Fill(ResourceHolderFormat.PriceFormat(total));
            foreach (var id in resources)
            {
                var loss = dialog.GetPossibleLossCount(id);
                // With a total of 10, a loss of 0 gives no warning, a loss of 3 the one about the
                // cap, and a loss of 10 the one about no space, since nothing of it would fit.
                var warning = loss < 1 ? "" : Say(loss < total ? "disassemble.warning.cap" : "disassemble.warning.no.space");
                // The name is escaped because the label reads markup; the warning is put in as it
                // is.
                var line = Line(id, $"{Markup.Escape(Equipment.GetTagName(id))} {warning}", TextStyle.Ink);
                if (loss > 0) line.SetTextColor(ResourceRequirement.Short);
                lines.Widgets.Add(line);
            }
        }
    }

    public static WindowFrame Make(DisassembleResultDialog dialog, IResourceManager resources)
    {
        Stack lines;
        RichLabel warning;
        var frame = Window(Say("disassemble.result.header"), Column(16,
            Column(6, Column(6).As(out lines), Paragraph(Say("disassemble.warning.lost"), ResultWidth - 48, TextStyle.Ink with { Colour = ResourceRequirement.Short })
                .As(out warning)).On(Skin.Parchment, 24, 20).Wide(ResultWidth),
            Button(Say("disassemble.button.ok"), dialog.Leave, ButtonStyle.Primary).Named("disassemble.ok").At(Spot.Top)));
        dialog.Changed += Refresh;
        Refresh();
        return frame;

        void Refresh()
        {
            lines.Widgets.Clear();
            foreach (var (id, add, lost) in dialog.Result.Resources)
            {
                var line = Line(id, $"×{ResourceHolderFormat.PriceFormat(add)}  {Markup.Escape(resources.GetResource(id).Name)}", TextStyle.Ink);
                // A loss is coloured even where nothing was added; only a resource with neither
                // gain nor loss is made pale.
                if (lost > 0) line.SetTextColor(ResourceRequirement.Short);
                else if (add < 1)
                {
                    line.SetImageAlpha(AlphaForZeroResource);
                    line.SetTextAlpha(AlphaForZeroResource);
                }
                lines.Widgets.Add(line);
            }
            // One paragraph serves for all the lines, and shows as soon as any resource has lost
            // something.
            warning.Visible = dialog.Result.Resources.Any(resource => resource.Lost > 0);
        }
    }

    private static ImageAndText Line(string resId, string text, TextStyle style)
    {
        // The picture is looked up by resource id, and its own colour goes into the icon.
        var picture = Project.Get<PictureTable>()[$"resources/{resId}"];
        var line = new ImageAndText(Icon, style);
        line.Init(Skin.Icon(picture.Icon, Icon, picture.Colour), text);
        return line;
    }
}
