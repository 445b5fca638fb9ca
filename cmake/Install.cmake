# cmake --install build/release --prefix FOLDER: the game as players keep it. FOLDER may be carried anywhere afterwards.
set(game lib/thornwake-island)
install(TARGETS thornwake DESTINATION ${game})
install(FILES ${made}/files.txt DESTINATION ${game}/assets)
foreach(place ${shared}/pictures ${shared}/sounds ${shared}/fonts ${CMAKE_SOURCE_DIR}/assets/shaders ${made}/content ${made}/localization)
    install(DIRECTORY ${place} DESTINATION ${game}/assets) # the files themselves: a build only has links to some of these folders
endforeach()
install(CODE "
    set(there \"\$ENV{DESTDIR}\${CMAKE_INSTALL_PREFIX}\")
    file(MAKE_DIRECTORY \"\${there}/bin\")
    file(CREATE_LINK ../${game}/thornwake \"\${there}/bin/thornwake-island\" SYMBOLIC)
    get_filename_component(home \"\${CMAKE_INSTALL_PREFIX}\" ABSOLUTE) # the desktop knows no other
    string(REPLACE % %% home \"\${home}\") # a single one stands for something that the desktop puts there
    configure_file(\"${CMAKE_SOURCE_DIR}/assets/thornwake-island.desktop\" \"\${there}/share/applications/thornwake-island.desktop\" @ONLY)")
foreach(size 16 32 48 64 128 256)
    install(FILES ${made}/pictures/icon_${size}.png RENAME thornwake-island.png DESTINATION share/icons/hicolor/${size}x${size}/apps)
endforeach()
