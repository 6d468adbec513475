#pragma once

// Offers to open the game's page in the store, where players can name the songs that they miss.
void AskForReview();
