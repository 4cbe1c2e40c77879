/*
 * Turns the state of a cell into the colour that tells the player whether the held item can lie
 * there, using the language manager's palette.
 */
#include "hold/cell_state_extensions.h"

#include "core/game_manager.h"
#include "texts/language_manager.h"

namespace murkwell {

Colour CellStateExtensions::GetColor(CellState cellState) {
    const LanguageManager& colours = *Game().LanguageManager;
    switch (cellState) {
        case CellState::VALID:
            return colours.GetColor(MurkwellColorTypeEnum::POSITIVE);
        case CellState::INVALID:
            return colours.GetColor(MurkwellColorTypeEnum::NEGATIVE);
        case CellState::SEMI_VALID:
            return colours.GetColor(MurkwellColorTypeEnum::WARNING);
        default:
            // Any other state gets white with zero alpha, so the cell shows no tint.
            return {1, 1, 1, 0};
    }
}

} // namespace murkwell
